#pragma once
// What the stand-in for the game server knows of players: their accounts, logins and stored farms. It answers without a
// socket too, so that two devices can take turns for a year within a second:
//
//   server::Accounts accounts;
//   const server::Reply login = accounts.answer({.method = "POST", .target = "/v2/account/authenticate/device?create=true",
//       .authorisation = "Basic a2V5Og==", .body = R"({"id":"0123456789abcdef"})"});
//   accounts.time += 61;                                     // now its token is too old
#include "base/value.h"

#include <map>
#include <optional>
#include <string>

namespace server {
struct Request {
	std::string method, target, authorisation, body;  // the target with its query
};
struct Reply {
	int status = 200;
	std::string body;
};

struct Account {
	std::string id, name;
};

struct Stored {
	std::string sent, value, version;  // the value as it came, and as the server writes it
	double written = 0;
};

class Accounts {
public:
	Reply answer(const Request&);
	const Account* who(const std::string& token) const;   // null: damaged or too old
	const Stored* stored(const std::string& code) const;  // the farm kept under that code
	size_t count() const { return accounts.size(); }

	std::string key;         // of the server; empty: any will do
	std::string match;       // that "farm_join" names
	double token_life = 60;  // seconds
	double time = 1.7e9;     // set by the owner

private:
	struct Login {
		std::string code;
		double until;
	};
	Reply log_in(const Request&);
	Reply put(const Account&, const Value& objects);
	Reply get(const Account&, const Value& wanted);
	std::optional<Reply> refuse(const Stored* there, const Value& object) const;

	std::map<std::string, Account> accounts;  // by code
	std::map<std::string, Login> logins;      // by token
	std::map<std::string, Stored> objects;    // by account, collection and key
};

std::string text_of(const Value* value);   // "" for anything else
Value object_of(const std::string& json);  // nothing for anything else
std::string query(const std::string& target, const std::string& name);
}
