#pragma once
// Requests to the game server in the name of one farm code. The server ends a login after a minute: at a refusal this logs
// in again, and sends the request once more.
//
//   Session session(address, Account::code());
//   const Session::Reply reply = co_await session.ask("POST", "/v2/rpc/farm_join", R"("{}")");
//   if (reply.good()) read(reply.body);
#include "base/value.h"
#include "engine/net/net.h"

std::string text_at(const Value* object, std::string_view key);  // empty when there is no such text

class Session {
public:
	using Fetch = std::function<Task<HttpReply>(HttpRequest)>;
	enum class Unknown : bool { refuse, create };  // what the server does with a code that it has never heard

	Session(std::string address, std::string code, Unknown = Unknown::create, Fetch = Net::fetch);

	struct Reply {
		int status = 0;  // 0: no answer, or one that makes no sense
		Value body;      // an object, if all went well
		bool good() const { return status >= 200 && status < 300; }
	};
	Task<Reply> ask(std::string method, std::string path, std::string body);
	Task<int> log_in();  // answers with the status. One at a time: a second caller waits for the first

	bool logged_in() const { return !token.empty(); }
	const std::string& account() const { return account_id; }  // empty: the server's token could not be read
	const std::string& code() const { return farm_code; }
	std::string socket_address() const;

	static std::string home();    // where the game server is; see README
	static bool stays_offline();  // nothing logs in by itself

private:
	Task<Reply> request(std::string method, std::string path, std::string body, std::string authorisation);
	Task<int> log_in_once();

	const std::string address;
	std::string farm_code, token, account_id;
	const Unknown unknown;
	const Fetch fetch;
	bool logging_in = false;
	int logins = 0, last_status = 0;  // that came to an end, and how the last one did
};
