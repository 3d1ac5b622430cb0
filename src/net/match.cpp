/*
 * Speaks with the server about one match over a socket and turns what comes back into News. The
 * game calls frame() again and again: once the socket is open it asks to join, reads what is
 * waiting, pings, and after the server has let us in tells our profile and place. Messages are
 * JSON, and the data of a match message is base64 around a second JSON, packed by send() and
 * unpacked by decoded(). Names and texts from others pass through tame(), their looks through
 * fit().
 */
#include "net/match.h"

#include "base/codes.h"
#include "base/record.h"
#include "base/text.h"
#include "data/l10n.h"

#include <cmath>

namespace {
constexpr double BETWEEN_PINGS = 10, BETWEEN_PLACES = 0.15, LONGEST_SILENCE = 25;  // seconds
constexpr int MOST_AT_ONCE = 50;                                                   // messages that a frame reads
constexpr size_t MOST_VALUES = 50000;  // of one message: some hundred players
enum Op { PLACE = 1, SAY = 3, SHOW = 5, PROFILE = 6, PLAYERS = 10, SAID = 13, SHOWN = 15 };

constexpr std::string_view PUBLIC[] = {"town", "beach", "forest", "mountain", "store", "tavern", "clinic", "smithy",
	"museum", "hall", "fishshop", "ranch", "carpenter", "guild", "mine_entrance"};

struct SentProfile {
	std::string name;
	Look look;
	void fields(auto& io) { io("name", name), io("look", look); }
};

// For example -0.001 rounds to -0, and adding 0.0 makes that a plain 0.
double in_hundredths(double value) { return std::round(value * 100) / 100 + 0.0; }  // and never -0
struct SentPlace {
	std::string map;
	double x, z, heading;
	int doing;
	void fields(auto& io) { io("m", map), io("x", x), io("z", z), io("r", heading), io("a", doing); }
};

struct Seen {
	std::string id, name, map;
	Look look;
	double x = 0, z = 0, heading = 0;
	void fields(auto& io) {
		io("id", id), io("name", name), io("m", map), io("look", look), io("x", x), io("z", z), io("r", heading);
	}
};
struct Players {
	std::vector<Seen> all;
	void fields(auto& io) { io("players", all); }
};
struct Said {
	std::string name, text;
	void fields(auto& io) { io("name", name), io("text", text); }
};
struct Shown {
	std::string id, emote = "happy";
	void fields(auto& io) { io("id", id), io("e", emote); }
};

// A server writes the number of a message as a text too.
int op_of(const Value& data) {
	const Value* const op = data.member("op_code");
	if (const auto* const text = op ? op->as<std::string>() : nullptr) return std::atoi(text->c_str());
	const auto* const number = op ? op->as<int64_t>() : nullptr;
	// A number too big for an int would be cut to another one, so it counts as 0, which is no Op
	// and which read_data() passes over.
	return number && *number == int(*number) ? int(*number) : 0;
}

// Used for our own look before it is sent and for those of others when they arrive, so both keep
// to the same range.
Look fit(Look look) {
	look.extra.clear();
	look.height = std::clamp(look.height, 0.8, 1.2);
	look.build = std::clamp(look.build, 0.8, 1.2);
	return look;
}

// Line breaks, and signs that turn the direction of writing or that nobody sees.
bool is_control(char32_t letter) {
	return letter < 0x20 || (letter >= 0x7f && letter < 0xa0) || letter == 0xad || letter == 0x61c ||
		   (letter >= 0x200b && letter <= 0x200f) || (letter >= 0x2028 && letter <= 0x202e) ||
		   (letter >= 0x2060 && letter <= 0x206f) || letter == 0xfeff;
}
}

Match::Match(std::unique_ptr<Socket> to, std::string match_id, std::string account_id)
	: socket(std::move(to)),
	  id(std::move(match_id)),
	  account(std::move(account_id)) {}

bool Match::is_public(std::string_view map) {
	return std::find(std::begin(PUBLIC), std::end(PUBLIC), map) != std::end(PUBLIC);
}

std::string Match::tame(std::string_view text, size_t most) {
	std::u32string letters;
	// Stops after twice the wanted length, so a huge text is not gone through to its end, yet some
	// blanks in front may still fall away.
	while (!text.empty() && letters.size() < 2 * most) {
		const char32_t letter = Text::take(text);
		letters += is_control(letter) ? U' ' : letter;
	}
	const std::string whole = Text::from_letters(letters);
	// Trimmed before the cut, so that blanks in front take no room, and after it, since the cut
	// may fall just behind a word: with 5 letters, "abcd efg" becomes "abcd".
	return std::string(Text::trim(Text::first(Text::trim(whole), most)));
}

int Match::keep(std::string_view message) {
	const std::string_view key = "\"op_code\"";
	const size_t at = message.find(key);
	if (at == message.npos) return message.find("\"match_presence_event\"") == message.npos ? 0 : 1;
	// Finds the number without reading the JSON. The first digit after the key is right for 10 as
	// well as for "10", and four characters are enough for the numbers in Op.
	const size_t digits = message.find_first_of("0123456789", at + key.size());
	switch (digits == message.npos ? 0 : std::atoi(std::string(message.substr(digits, 4)).c_str())) {
	case PLAYERS: return 1;
	case SAID: return 7;
	case SHOWN: return 30;
	default: return 2;
	}
}

// ---- what we tell
void Match::send(int op, const std::string& data) {
	// Places alone may get lost on the way, for the next one follows soon. What is said, shown or
	// told of the profile is sent just once and has to arrive.
	socket->send(write_json(Value::Object{{"match_data_send",
		Value::Object{{"match_id", id}, {"op_code", op}, {"data", to_base64(data)}, {"reliable", op != PLACE}}}}));
}

void Match::say(const std::string& text) {
	if (online()) send(SAY, write_json(Value::Object{{"text", text}}));
}
void Match::show(const std::string& emote) {
	if (online()) send(SHOW, write_json(Value::Object{{"e", emote}}));
}

void Match::join(const Profile* who) {
	// The look goes in as a text that holds JSON, so both values are texts. Without a profile they
	// are an empty name and an empty record.
	const Value::Object told{{"name", who ? who->name : ""}, {"look", who ? write_record(fit(who->look)) : "{}"}};
	// An error that comes back with this cid lets handle() know that it was the join that failed.
	socket->send(write_json(
		Value::Object{{"cid", "join"}, {"match_join", Value::Object{{"match_id", id}, {"metadata", told}}}}));
}

void Match::tell(double seconds, const Profile& who, const Place& place) {
	std::string profile = write_record(SentProfile{who.name, fit(who.look)});
	// The profile is compared in its written form, so any change of name or look sends it again.
	// The first time it goes out before any place does.
	if (profile != told_profile) send(PROFILE, told_profile = std::move(profile));
	since_place += seconds;
	// At 30 frames a second each fifth frame tells a place: four make 0.133 seconds, five 0.167.
	if (since_place < BETWEEN_PLACES) return;
	since_place = 0;
	// The name of a map that is not in PUBLIC is left empty.
	send(PLACE, write_record(SentPlace{is_public(place.map) ? place.map : "", in_hundredths(place.x),
					in_hundredths(place.z), in_hundredths(place.heading), place.doing}));
}

Match::News Match::frame(double seconds, const Profile* who, const Place& place) {
	News news;
	if (closed()) return news;
	// A phone that has slept finds the socket still open, though nobody has been at the other end for long.
	silence += std::min(seconds, 1.0);
	if (socket->state() == Socket::State::open) {
		if (!std::exchange(asked, true)) join(who);
		// The rest waits for the next frame, so a flood of messages can't hold up the game.
		for (int i = 0; i < MOST_AT_ONCE; ++i) {
			const std::optional<std::string> message = socket->receive();
			if (!message) break;
			silence = 0;
			handle(*message, news);
		}
		since_ping += seconds;
		if (since_ping > BETWEEN_PINGS) {
			since_ping = 0;
			socket->send(R"({"ping":{}})");
		}
		if (joined && who) tell(seconds, *who, place);
	}
	// This also runs while the socket is still connecting, so one that never opens is given up
	// too. On an open one, two pings go out before the time is over.
	if (silence > LONGEST_SILENCE) socket->close();
	return news;
}

// ---- what we hear
void Match::handle(const std::string& text, News& news) {
	const std::optional<Value> message = read_json(text, MOST_VALUES);
	if (!message) return;
	const Value* const cid = message->member("cid");
	const Value* const error = message->member("error");
	if (error && error->as<Value::Object>()) {
		const Value* const why = error->member("message");
		const auto* const key = why ? why->as<std::string>() : nullptr;
		// Only a key that begins with "srv." and has a text in L is passed on; for any other error
		// the player gets no reason.
		if (key && key->compare(0, 4, "srv.") == 0 && L::has(*key)) news.refused = *key;
		// Other errors leave the match running, but without the join there is nothing to wait for.
		if (cid && *cid == Value("join")) socket->close();
	}
	const Value* const match = message->member("match");
	if (match && match->as<Value::Object>()) {
		const Value* const others = match->member("presences");
		const auto* const list = others ? others->as<Value::List>() : nullptr;
		joined = true;
		// The others on the list and ourselves; without a list it is 1.
		news.joined = int(list ? list->size() : 0) + 1;
	}
	if (const Value* const data = message->member("match_data")) read_data(*data, news);
}

// Goes from base64 to JSON to Record. If one of these steps fails the result is empty, and
// read_data() drops the message.
template <class Record> static std::optional<Record> decoded(const Value& message) {
	const Value* const data = message.member("data");
	const auto* const text = data ? data->as<std::string>() : nullptr;
	const std::optional<std::string> json = text ? from_base64(*text) : std::nullopt;
	std::optional<Value> value = json ? read_json(*json, MOST_VALUES) : std::nullopt;
	Record record;
	if (!value || !read_value(*value, record)) return std::nullopt;
	return record;
}

void Match::read_data(const Value& message, News& news) {
	switch (op_of(message)) {
	case PLAYERS:
		if (auto players = decoded<Players>(message)) {
			// Set even when nobody else is there, so an empty list differs from no message at all.
			// A later list in the same frame replaces this one.
			news.others.emplace();
			for (Seen& one: players->all) {
				if (one.id.empty() || one.id == account) continue;
				news.others->push_back({std::move(one.id), tame(one.name, LONGEST_NAME), fit(std::move(one.look)),
					{std::move(one.map), one.x, one.z, std::remainder(one.heading, 2 * M_PI)}});
			}
		}
		break;
	case SAID:
		if (const auto said = decoded<Said>(message)) {
			const std::string words = tame(said->text, LONGEST_TEXT);
			// Checked after taming, so a text of nothing but blanks and control signs makes no
			// line.
			if (!words.empty()) news.lines.push_back({tame(said->name, LONGEST_NAME), words});
		}
		break;
	case SHOWN:
		if (const auto shown = decoded<Shown>(message)) news.signs.push_back({shown->id, shown->emote});
		break;
	}
}
