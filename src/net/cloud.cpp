/*
 * Stores the farm as one record on the server and judges what is found there. keep() packs the
 * latest save, and upload() sends it with the version this device last knew, so that a record
 * changed elsewhere is not overwritten unseen. If the server refuses, send() reads the record back
 * to find out whose it is. compare() sorts a stored farm by the same notes in Account, which the
 * player's choice then brings up to date.
 */
#include "net/cloud.h"

#include "base/json.h"
#include "net/account.h"

constexpr size_t MOST_SENT = 20;  // saves without an answer that are remembered

namespace {
Value::Object place() { return {{"collection", "farm_save"}, {"key", "main"}}; }

std::string record_of(const GameState& state) {
	return write_json(
		Value::Object{{"v", GameState::VERSION}, {"day", state.absolute_day()}, {"saves", state.save_count},
			{"at", state.last_saved}, {"farm", state.profile.farm}, {"data", SaveSystem::pack(state)}});
}

const Value* first_of(const Value& reply, std::string_view key) {
	const Value* const member = reply.member(key);
	const auto* const list = member ? member->as<Value::List>() : nullptr;
	return list && !list->empty() ? &list->front() : nullptr;
}
}

// ---- reading
Task<std::optional<StoredFarm>> Cloud::read(Session& session) {
	if (session.account().empty()) (void)co_await session.log_in();
	// Asked again, because the login may have failed. Nothing is returned then, which differs from
	// a StoredFarm without a state: there the server did answer.
	if (session.account().empty()) co_return std::nullopt;
	Value::Object wanted = place();
	wanted.emplace_back("user_id", session.account());
	const std::string body = write_json(Value::Object{{"object_ids", Value::List{std::move(wanted)}}});
	const Session::Reply reply = co_await session.ask("POST", "/v2/storage", body);
	if (!reply.good()) co_return std::nullopt;
	const Value* const found = first_of(reply.body, "objects");
	StoredFarm stored{text_at(found, "version"), {}};
	const std::optional<Value> value = read_json(text_at(found, "value"));
	if (value) stored.state = SaveSystem::unpack(text_at(&*value, "data"));
	co_return stored;
}

// What this device knows of is no news: its own farm went on from there, or replaces it.
StoredFarm::Beside Cloud::compare(const StoredFarm& stored, const std::optional<SaveMark>& here, bool damaged) {
	using Beside = StoredFarm::Beside;
	if (!stored.state) return Beside::same;
	if (!here) return Beside::further;
	const SaveMark there(*stored.state);
	const Account::Copy known = Account::copy();
	const bool further = there.farm == here->farm && there.saves > here->saves;
	// The stored farm is known by its mark, by its version, or as a save whose answer never came.
	// In the last case its version is learned here, so the next upload can name it.
	if (there == *here || known.version == stored.version || known.was_sent(there)) {
		if (known.version != stored.version) Account::note(stored.version, there);
		// The save here is then an older one, so a stored farm that is further on is worth a
		// question, even if this device wrote it.
		return damaged && further ? Beside::other : Beside::same;
	}
	// Plain progress only if the farm here is still exactly the copy last noted. With 12 saves
	// here and in the note, 15 stored are further; with 13 here both have gone on, and it is the
	// other one.
	return further && !damaged && known.is(*here) ? Beside::further : Beside::other;
}

// ---- what the player chose. Each step leaves at worst a question for the next start, never a farm without a place
bool Cloud::take_over(const StoredFarm& stored) {
	if (!SaveSystem::take_in(*stored.state, stored.beside == StoredFarm::Beside::further)) return false;
	// Noted only once the save is written: after a failure the old note still fits the old farm.
	// The state must be there, here and in pass_over().
	Account::note(stored.version, SaveMark(*stored.state));
	return true;
}

void Cloud::pass_over(const StoredFarm& stored) { Account::note(stored.version, SaveMark(*stored.state)); }

bool Cloud::move_in(const std::string& code, StoredFarm stored) {
	stored.beside = StoredFarm::Beside::other;
	// The noted version belongs to the record of the old account and says nothing about the new
	// one, so it goes before the code changes.
	Account::note({});
	return Account::adopt_code(code) && take_over(stored);
}

// ---- writing
void Cloud::keep(const GameState& saved) { newest = {SaveMark(saved), record_of(saved)}; }

Task<Cloud::Sent> Cloud::upload() {
	if (busy) co_return Sent::not_yet;  // who is at it takes the newest along
	busy = true;
	// A shared_ptr calls its deleter even for a null pointer, so busy is cleared on every way out,
	// exceptions too. It holds `this`: the Cloud must outlive the task.
	const std::shared_ptr<void> done(nullptr, [this](void*) { busy = false; });
	while (newest) {
		const SaveMark sent = newest->mark;
		// send() gets a copy, because keep() may replace `newest` while it waits. A different mark
		// afterwards means that a newer save has come, and the loop sends that as well.
		const Sent how = co_await send(*newest);
		if (how != Sent::yes) co_return how;
		if (newest->mark == sent) newest.reset();
	}
	co_return Sent::yes;
}

Task<Cloud::Sent> Cloud::send(Save save) {
	for (int tries = 0; tries < 4; ++tries) {
		Account::Copy known = Account::copy();
		if (!known.was_sent(save.mark)) known.sent.push_back(save.mark);
		if (known.sent.size() > MOST_SENT) known.sent.erase(known.sent.begin());
		// Noted before the request goes out. If the answer is lost or the game ends, the save can
		// still be recognized later as our own.
		Account::note(known);

		Value::Object object = place();
		object.emplace_back("value", save.record);
		object.emplace_back("version", known.version.empty() ? "*" : known.version);
		object.emplace_back("permission_read", 1);
		object.emplace_back("permission_write", 1);
		const std::string body = write_json(Value::Object{{"objects", Value::List{std::move(object)}}});
		const Session::Reply reply = co_await session.ask("PUT", "/v2/storage", body);
		if (const std::string version = text_at(first_of(reply.body, "acks"), "version"); !version.empty()) {
			Account::note(version, save.mark);
			co_return Sent::yes;
		}
		if (reply.status != 400) co_return Sent::not_yet;

		const std::optional<StoredFarm> stored = co_await read(session);
		if (!stored) co_return Sent::not_yet;
		// Nothing is stored any more, so the next try goes out with * in place of a version.
		if (stored->version.empty()) {
			known.version.clear();
			Account::note(known);
		} else if (stored->version == known.version) {
			co_return Sent::not_yet;  // it was refused for another reason
		} else {
			const SaveMark there = stored->state ? SaveMark(*stored->state) : SaveMark();
			if (!known.was_sent(there)) co_return Sent::refused;
			// Say save 12 was stored but its answer lost, and save 13 is refused for its old
			// version. Reading finds 12 among the sent ones, its version is noted, and the next
			// try sends 13 with it.
			Account::note(stored->version, there);  // it was ours, and the answer was lost
			if (there == save.mark) co_return Sent::yes;
		}
	}
	co_return Sent::not_yet;
}
