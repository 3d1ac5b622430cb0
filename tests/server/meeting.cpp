#include "server/meeting.h"

#include "base/codes.h"
#include "base/json.h"

#include <algorithm>

namespace server {
namespace {
using Object = Value::Object;
constexpr size_t LONGEST_MESSAGE = 4096;

// Whether it holds these keys only, each with the right kind of value.
using Fits = bool (*)(const Value&);
bool is_text(const Value& value) { return value.as<std::string>(); }
bool is_truth(const Value& value) { return value.as<bool>(); }
bool is_number(const Value& value) { return value.as<int64_t>() || !text_of(&value).empty(); }
bool is_base64(const Value& value) { return is_text(value) && from_base64(text_of(&value)); }
bool is_texts(const Value& value) {
	const auto* const object = value.as<Object>();
	return object && std::all_of(object->begin(), object->end(), [](const auto& each) { return is_text(each.second); });
}
bool holds_only(const Value& value, const std::map<std::string_view, Fits>& known) {
	const auto* const object = value.as<Object>();
	return object && std::all_of(object->begin(), object->end(), [&](const auto& member) {
		const auto found = known.find(member.first);
		return found != known.end() && found->second(member.second);
	});
}

double number(const Value& from, std::string_view key) {
	const Value* const value = from.member(key);
	if (const auto* const whole = value ? value->as<int64_t>() : nullptr) return double(*whole);
	const auto* const real = value ? value->as<double>() : nullptr;
	return real ? *real : 0;
}

Object presence(const Meeting::Player& one) {
	return {{"user_id", one.account.id}, {"session_id", one.session_id}, {"username", one.account.name}};
}

std::string match_data(const std::string& match, int op, const std::string& data) {
	return write_json(Object{{"match_data",
		Object{{"match_id", match}, {"op_code", std::to_string(op)}, {"data", to_base64(data)}, {"reliable", true}}}});
}

std::string refusal(const Value& cid, int code, const char* message) {
	return write_json(Object{{"cid", cid}, {"error", Object{{"code", code}, {"message", message}}}});
}
}

void Meeting::enter(Session session, const Account& account) {
	Player& one = players[session];
	one.account = account;
	one.session_id = to_hex(secure_random(16));
	Object joins = presence(one);
	joins.emplace_back("status", "");
	send(session, write_json(Object{{"status_presence_event", Object{{"joins", Value::List{joins}}}}}));
}

void Meeting::leave(Session session) {
	if (!players.count(session)) return;
	if (players[session].joined) tell("leaves", session);
	players.erase(session);
}

void Meeting::tell(const char* what, Session who) {
	const std::string message = write_json(
		Object{{"match_presence_event", Object{{"match_id", id}, {what, Value::List{presence(players[who])}}}}});
	for (const auto& [session, other]: players)
		if (other.joined && session != who) send(session, message);
}

void Meeting::begin_anew() {
	id = to_hex(secure_random(16)) + ".here";
	for (auto& [session, one]: players) one.joined = false;
}

void Meeting::hear(Session session, const std::string& text) {
	if (text.size() > LONGEST_MESSAGE) return hang_up(session);
	const Value message = object_of(text);
	const auto* const keys = message.as<Object>();
	if (!keys) return hang_up(session);
	const Value *cid = message.member("cid"), *join_wish = message.member("match_join"),
				*data = message.member("match_data_send"), *ping = message.member("ping");
	if (keys->size() != (cid ? 2 : 1) || (cid && !is_text(*cid))) return hang_up(session);

	if (ping && holds_only(*ping, {})) {
		send(session, R"({"pong":{}})");
	} else if (join_wish && holds_only(*join_wish, {{"match_id", is_text}, {"metadata", is_texts}})) {
		join(session, cid ? *cid : Value(""), *join_wish);
	} else if (data && holds_only(*data, {{"match_id", is_text}, {"op_code", is_number}, {"data", is_base64},
											 {"reliable", is_truth}})) {
		if (players[session].joined && text_of(data->member("match_id")) == id) take(session, *data);
	} else {
		hang_up(session);
	}
}

void Meeting::join(Session session, const Value& cid, const Value& wish) {
	if (text_of(wish.member("match_id")) != id) return send(session, refusal(cid, 4, "Match not found"));
	Value::List others;
	for (const auto& [number, other]: players)
		if (other.joined && number != session) others.push_back(presence(other));
	if (others.size() >= places) return send(session, refusal(cid, 5, "srv.match_full"));

	Player& one = players[session];
	one.joined = true;
	if (const Value* const told = wish.member("metadata")) {
		one.name = text_of(told->member("name"));
		one.look = object_of(text_of(told->member("look")));
	}
	Object match{{"match_id", id}, {"authoritative", true}, {"label", "farm"}};
	if (!others.empty()) {
		match.emplace_back("size", int64_t(others.size()));
		match.emplace_back("presences", others);
	}
	match.emplace_back("self", presence(one));
	send(session, write_json(Object{{"cid", cid}, {"match", match}}));
	tell("joins", session);
}

void Meeting::take(Session session, const Value& sent) {
	Player& one = players[session];
	const Value data = object_of(*from_base64(text_of(sent.member("data"))));
	const Value* const op_code = sent.member("op_code");
	const int64_t op = op_code->as<int64_t>() ? *op_code->as<int64_t>() : std::atoi(text_of(op_code).c_str());
	switch (op) {
	case 1:
		one.map = text_of(data.member("m"));
		one.x = number(data, "x");
		one.z = number(data, "z");
		one.heading = number(data, "r");
		one.doing = int64_t(number(data, "a"));
		break;
	case 3:
		pass_on(
			13, write_json(Object{{"id", one.account.id}, {"name", one.name}, {"text", text_of(data.member("text"))}}));
		break;
	case 5: pass_on(15, write_json(Object{{"e", text_of(data.member("e"))}, {"id", one.account.id}})); break;
	case 6:
		one.name = text_of(data.member("name"));
		if (const Value* const look = data.member("look")) one.look = *look;
		break;
	}
}

void Meeting::pass_on(int op, const std::string& data) {
	const std::string message = match_data(id, op, data);
	for (const auto& [session, one]: players)
		if (one.joined) send(session, message);
}

void Meeting::tell_all() {
	Value::List all;
	for (const auto& [session, one]: players)
		if (one.joined && !one.map.empty())
			all.push_back(Object{{"a", one.doing}, {"id", one.account.id}, {"look", one.look}, {"m", one.map},
				{"name", one.name}, {"r", one.heading}, {"x", one.x}, {"z", one.z}});
	pass_on(
		10, all.empty() ? R"({"players":{}})" : write_json(Object{{"players", all}}));  // as its script writes nobody
}
}
