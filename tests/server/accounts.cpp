/*
 * Answers requests as plain function calls, without a socket. answer() checks the size, lets a
 * device log in, and asks the rest for a token that log_in() handed out; only then does it name a
 * match or store and fetch objects. A device code leads to an account, a token leads back to the
 * code, and the account's id begins the key of each stored object. Tokens age by the member time,
 * which nothing here moves forward.
 */
#include "server/accounts.h"

#include "base/codes.h"
#include "base/json.h"

#include <fmt/format.h>

#include <algorithm>

namespace server {
namespace {
constexpr size_t LARGEST_REQUEST = 262144;

Reply refusal(int status, int code, const char* message) {
	return {status, write_json(Value::Object{{"code", code}, {"message", message}})};
}

std::string new_id() {
	std::string id = to_hex(secure_random(16));
	// From the back to the front, so that a dash does not shift the places still to come: 32
	// digits become groups of 8, 4, 4, 4 and 12.
	for (const size_t at: {20, 16, 12, 8}) id.insert(at, "-");
	return id;
}

std::string in_url(std::string text) {  // as a JSON Web Token has it
	text = to_base64(text);
	std::replace(text.begin(), text.end(), '+', '-');
	std::replace(text.begin(), text.end(), '/', '_');
	return text.substr(0, text.find('='));
}

std::string version_of(std::string_view text) {
	// Two running sums over the same bytes, from different starts, give 32 hex digits. Unsigned
	// overflow simply wraps.
	uint64_t sums[] = {0xcbf29ce484222325, 0x84222325cbf29ce4};
	for (const char letter: text)
		for (uint64_t& sum: sums) sum = (sum ^ uint8_t(letter)) * 0x100000001b3;
	return fmt::format("{:016x}{:016x}", sums[0], sums[1]);
}

// The server's data base keeps values in an order of its own: short keys first. Blanks follow colons and commas.
std::string rewritten(const Value& value) {
	std::string out;
	if (const auto* const object = value.as<Value::Object>()) {
		Value::Object sorted = *object;
		std::sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) {
			// Size is compared before text, so {"aa":1,"b":[1,2]} comes out as {"b": [1, 2], "aa":
			// 1}.
			return std::pair(a.first.size(), a.first) < std::pair(b.first.size(), b.first);
		});
		for (const auto& [key, member]: sorted)
			out += (out.empty() ? "" : ", ") + write_json(key) + ": " + rewritten(member);
		return "{" + out + "}";
	}
	const auto* const list = value.as<Value::List>();
	if (!list) return write_json(value);
	for (const Value& item: *list) out += (out.empty() ? "" : ", ") + rewritten(item);
	return "[" + out + "]";
}

// The key in objects. stored() spells out the same form by hand, so the two must change together.
std::string place(const Account& owner, const Value& object) {
	return owner.id + "/" + text_of(object.member("collection")) + "/" + text_of(object.member("key"));
}

// Whole seconds, modulo a million, fill the digits behind the point: a time of 1700000061 gives
// .000061.
std::string date(double time) { return fmt::format("2023-11-14T22:13:20.{:06}Z", int64_t(time) % 1000000); }
}

std::string text_of(const Value* value) {
	const auto* const text = value ? value->as<std::string>() : nullptr;
	return text ? *text : std::string();
}

Value object_of(const std::string& json) {
	std::optional<Value> value = read_json(json);
	return value && value->as<Value::Object>() ? std::move(*value) : Value();
}

std::string query(const std::string& target, const std::string& name) {
	size_t at = target.find('?');
	while (at != std::string::npos) {
		const size_t end = std::min(target.find('&', at + 1), target.size());
		const std::string pair = target.substr(at + 1, end - at - 1);
		// The = belongs to the comparison, or "user" would match "username=Ann".
		if (pair.compare(0, name.size() + 1, name + "=") == 0) {
			std::string value;
			for (size_t i = name.size() + 1; i < pair.size(); ++i) {
				if (pair[i] != '%') value += pair[i];
				else {
					// Two hex digits make one byte, so %41 becomes A. Skipping two here and one in
					// the loop passes the whole group.
					value += char(std::strtol(pair.substr(i + 1, 2).c_str(), nullptr, 16));
					i += 2;
				}
			}
			return value;
		}
		at = end < target.size() ? end : std::string::npos;
	}
	return {};
}

Reply Accounts::answer(const Request& asked) {
	if (asked.body.size() > LARGEST_REQUEST) return refusal(400, 3, "http: request body too large");
	const std::string path = asked.method + " " + asked.target.substr(0, asked.target.find('?'));
	if (path == "POST /v2/account/authenticate/device") return log_in(asked);

	constexpr std::string_view bearer = "Bearer ";
	const bool named = asked.authorisation.compare(0, bearer.size(), bearer) == 0;
	const Account* const account = named ? who(asked.authorisation.substr(bearer.size())) : nullptr;
	if (!account) return refusal(401, 16, "Auth token invalid");
	if (path == "POST /v2/rpc/farm_join") {
		const std::optional<Value> body = read_json(asked.body);
		if (!body || !body->as<std::string>()) return refusal(400, 3, "The body is no JSON text.");
		// JSON within JSON: payload is a text, which the receiver has to parse again.
		const std::string payload = write_json(Value::Object{{"match_id", match}});
		return {200, write_json(Value::Object{{"payload", payload}})};
	}
	const Value body = object_of(asked.body);
	if (path == "PUT /v2/storage" && body.member("objects")) return put(*account, *body.member("objects"));
	if (path == "POST /v2/storage" && body.member("object_ids")) return get(*account, *body.member("object_ids"));
	return refusal(404, 5, "Not Found");
}

// ---- accounts
Reply Accounts::log_in(const Request& asked) {
	// The prefix is demanded either way; the rest is compared only if a key is set, and then as
	// key, colon and no password.
	if (asked.authorisation.compare(0, 6, "Basic ") != 0 ||
		(!key.empty() && asked.authorisation != "Basic " + to_base64(key + ":")))
		return refusal(401, 16, "Server key invalid");
	const Value body = object_of(asked.body);
	const std::string code = text_of(body.member("id"));
	if (code.size() < 10 || code.size() > 128) return refusal(400, 3, "Device ID invalid, must be 10-128 bytes.");

	const bool fresh = !accounts.count(code);
	if (fresh) {
		if (query(asked.target, "create") == "false") return refusal(404, 5, "User account not found.");
		std::string name = query(asked.target, "username");
		if (name.empty()) name = new_id().substr(0, 8);
		for (const auto& [other, account]: accounts)
			if (account.name == name) return refusal(409, 6, "Username is already in use.");
		accounts[code] = {new_id(), name};
	}
	const Account& account = accounts[code];
	const std::string payload = write_json(Value::Object{
		{"tid", new_id()}, {"uid", account.id}, {"usn", account.name}, {"exp", int64_t(time + token_life)}});
	// The third part is random rather than a signature: who() looks up the whole token and never
	// takes it apart.
	const std::string token =
		fmt::format("{}.{}.{}", in_url(R"({"alg":"HS256","typ":"JWT"})"), in_url(payload), in_url(secure_random(32)));
	// Earlier tokens of the device stay valid until their own time. The login keeps the fraction
	// of a second that "exp" drops.
	logins[token] = {code, time + token_life};
	Value::Object reply;
	if (fresh) reply.emplace_back("created", true);
	reply.emplace_back("token", token);
	reply.emplace_back("refresh_token", in_url(secure_random(32)));
	return {200, write_json(reply)};
}

// A token is dead as soon as time reaches until. at() finds the account, since log_in() stores it
// before the login and none is ever removed.
const Account* Accounts::who(const std::string& token) const {
	const auto login = logins.find(token);
	return login == logins.end() || time >= login->second.until ? nullptr : &accounts.at(login->second.code);
}

// ---- what is stored
const Stored* Accounts::stored(const std::string& code) const {
	const auto account = accounts.find(code);
	if (account == accounts.end()) return nullptr;
	const auto found = objects.find(account->second.id + "/farm_save/main");
	return found == objects.end() ? nullptr : &found->second;
}

// Returns nothing if the object may be written.
std::optional<Reply> Accounts::refuse(const Stored* there, const Value& object) const {
	const std::string value = text_of(object.member("value")), version = text_of(object.member("version"));
	if (!object_of(value).as<Value::Object>()) return refusal(400, 3, "Value must be a JSON object.");
	if (version.empty()) return {};
	// "*" demands that nothing is there yet; otherwise the version must be the present one. The
	// text sent last passes too, so a client that missed the answer can repeat its write: B sent
	// over v1 makes v2, and B with v1 is still accepted.
	const bool fits = version == "*" ? !there : there && (there->version == version || there->sent == value);
	return fits ? std::nullopt : std::optional(refusal(400, 3, "Storage write rejected - version check failed."));
}

Reply Accounts::put(const Account& owner, const Value& sent) {
	const auto* const list = sent.as<Value::List>();
	if (!list || list->empty()) return refusal(400, 3, "No objects.");
	const auto at = [&](const Value& object) {
		const auto found = objects.find(place(owner, object));
		return found == objects.end() ? nullptr : &found->second;
	};
	// Each is checked against what was there before this request, so two entries for one key can
	// both pass, and the later one wins.
	for (const Value& object: *list)  // all of them or none
		if (std::optional<Reply> no = refuse(at(object), object)) return *no;
	Value::List acks;
	for (const Value& object: *list) {
		const std::string value = text_of(object.member("value"));
		// The version comes from the text as sent, not as rewritten, so other spacing makes
		// another version. An unchanged text leaves the entry with its old date.
		if (const Stored* const there = at(object); !there || there->sent != value)
			objects[place(owner, object)] = {value, rewritten(object_of(value)), version_of(value), time};
		acks.push_back(Value::Object{{"collection", text_of(object.member("collection"))},
			{"key", text_of(object.member("key"))}, {"version", at(object)->version}, {"user_id", owner.id},
			{"create_time", date(time)}, {"update_time", date(time)}});
	}
	return {200, write_json(Value::Object{{"acks", acks}})};
}

Reply Accounts::get(const Account& reader, const Value& wanted) {
	Value::List found;
	if (const auto* const list = wanted.as<Value::List>()) {
		for (const Value& object: *list) {
			const auto there = objects.find(place(reader, object));
			if (text_of(object.member("user_id")) != reader.id || there == objects.end()) continue;
			found.push_back(Value::Object{{"collection", text_of(object.member("collection"))},
				{"key", text_of(object.member("key"))}, {"user_id", reader.id}, {"value", there->second.value},
				{"version", there->second.version}, {"permission_read", 1}, {"permission_write", 1},
				{"create_time", date(there->second.written)}, {"update_time", date(there->second.written)}});
		}
	}
	// With nothing found, "objects" is absent instead of an empty list.
	return {200, found.empty() ? "{}" : write_json(Value::Object{{"objects", found}})};
}
}
