#include "net/session.h"

#include "base/codes.h"
#include "base/json.h"
#include "engine/page.h"
#include "engine/window.h"
#include "net/account.h"

static std::string query_value(std::string_view text) {
	std::string out;
	for (const char letter: text) {
		const bool plain =
			std::isalnum(uint8_t(letter)) || std::string_view("-_.~").find(letter) != std::string_view::npos;
		if (plain) out += letter;
		else out += fmt::format("%{:02X}", uint8_t(letter));
	}
	return out;
}

std::string text_at(const Value* object, std::string_view key) {
	const Value* const member = object ? object->member(key) : nullptr;
	const std::string* const text = member ? member->as<std::string>() : nullptr;
	return text ? *text : std::string();
}

static Value read_object(std::string_view json) {
	std::optional<Value> value = read_json(json);
	return value && value->as<Value::Object>() ? std::move(*value) : Value();
}

// The token's middle part names the account.
static std::string account_in(const std::string& token) {
	const size_t first = token.find('.'), second = token.find('.', first + 1);
	if (first == std::string::npos) return {};
	const std::optional<std::string> payload =
		from_base64(std::string_view(token).substr(first + 1, second - first - 1));
	const Value token_body = read_object(payload.value_or(""));
	return text_at(&token_body, "uid");
}

Session::Session(std::string at, std::string own, Unknown other, Fetch way)
	: address(std::move(at)),
	  farm_code(std::move(own)),
	  unknown(other),
	  fetch(std::move(way)) {}

Task<Session::Reply> Session::request(
	std::string method, std::string path, std::string body, std::string authorisation) {
	HttpRequest wish{.method = std::move(method), .url = address + path, .body = std::move(body)};
	wish.headers = {{"Content-Type", "application/json"}, {"Authorization", std::move(authorisation)}};
	const HttpReply reply = co_await fetch(std::move(wish));
	if (!reply.good()) co_return Reply{reply.status, {}};
	Value content = read_object(reply.body);
	co_return content.is_nothing() ? Reply() : Reply{reply.status, std::move(content)};
}

// ---- the login
Task<int> Session::log_in() {
	while (logging_in) {
		const int before = logins;
		while (logging_in) co_await next_frame();
		if (logins != before) co_return last_status;  // else whoever asked went away, and we do it ourselves
	}
	logging_in = true;
	const std::shared_ptr<void> done(nullptr, [this](void*) { logging_in = false; });  // also when this task is ended
	last_status = co_await log_in_once();
	// The first eight digits are the account's name, and somebody else may have it already.
	for (int tries = 0; tries < 3 && last_status == 409 && unknown == Unknown::create; ++tries) {
		farm_code = Account::renew_code();
		last_status = co_await log_in_once();
	}
	++logins;
	co_return last_status;
}

Task<int> Session::log_in_once() {
	const std::string create = unknown == Unknown::create ? "true" : "false";
	const std::string name = "farmer_" + farm_code.substr(0, 8);
	const std::string path = "/v2/account/authenticate/device?create=" + create + "&username=" + query_value(name);
	const Reply reply = co_await request(
		"POST", path, write_json(Value::Object{{"id", farm_code}}), "Basic " + to_base64(SERVER_KEY ":"));
	token = text_at(&reply.body, "token");
	account_id = account_in(token);
	co_return reply.good() && token.empty() ? 0 : reply.status;
}

// ---- requests
Task<Session::Reply> Session::ask(std::string method, std::string path, std::string body) {
	const std::string before = token;
	Reply reply{401, {}};
	if (!before.empty()) reply = co_await request(method, path, body, "Bearer " + before);
	if (reply.status != 401) co_return reply;
	// Somebody else may have logged in meanwhile.
	if (token == before || token.empty()) {
		const int status = co_await log_in();
		if (token.empty()) co_return Reply{status, {}};
	}
	co_return co_await request(std::move(method), std::move(path), std::move(body), "Bearer " + token);
}

std::string Session::socket_address() const {
	// "http" becomes "ws", and "https" "wss".
	const std::string there = address.substr(0, 4) == "http" ? "ws" + address.substr(4) : address;
	return there + "/ws?lang=en&status=true&format=json&token=" + query_value(token);
}

// ---- where the server is
std::string Session::home() {
	if (Platform::build() == Platform::Build::web) return Page::origin() + "/nakama";
	if (const std::string named = Platform::variable("FARM_API_URL").value_or(""); !named.empty()) return named;
	return Platform::build() == Platform::Build::phone ? PHONE_SERVER : "http://127.0.0.1:8080/nakama";
}

bool Session::stays_offline() {
	if (Platform::variable("FARM_OFFLINE") == "1") return true;
	return Platform::build() == Platform::Build::desktop && Platform::variable("FARM_API_URL").value_or("").empty();
}
