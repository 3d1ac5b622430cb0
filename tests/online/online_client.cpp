#include "engine/net/net.h"
#include "online_run.h"

#include <doctest/doctest.h>

static Task<> ask(HttpRequest request, std::optional<HttpReply>& reply) {
	reply = co_await Net::fetch(std::move(request));
}

static std::optional<HttpReply> answer_to(HttpRequest request) {
	Tasks tasks;
	Scope scope(tasks);
	std::optional<HttpReply> reply;
	scope.start(ask(std::move(request), reply));
	OnlineRun::until([&] { return reply.has_value(); }, [&] { tasks.frame(0.002); }, 10);
	return reply;
}

// The authorities are read once in a run.
static void trust_our_authority() { setenv("SSL_CERT_FILE", GameServer::authority().c_str(), 1); }

// Nobody is there, or nobody may be asked: the answer is that none came, and soon.
TEST_CASE("a request that reaches nobody ends without an answer") {
	trust_our_authority();
	for (const char* url: {"http://127.0.0.1:1/", "http://localhost:1", "https://127.0.0.1:1/", "http://[::1]:1/",
			 "http://192.0.2.1/", "ftp://127.0.0.1/", "http://", "http://127.0.0.1:1/a b", ""}) {
		CAPTURE(url);
		const std::optional<HttpReply> reply = answer_to({.url = url});
		CHECK(reply);
		if (reply) CHECK(reply->status == 0);
		const auto socket = Net::open("ws" + std::string(url).substr(url[0] == 'h' ? 4 : 0));
		CHECK(OnlineRun::until([&] { return socket->state() == Socket::State::closed; }, [] {}, 10));
	}
}

TEST_CASE("a server is believed only under its own name, and none holds a request up") {
	trust_our_authority();
	struct {
		Trust trust;
		Manner manner;
		int status;
	} cases[] = {{Trust::none, Manner::good, 200}, {Trust::good, Manner::good, 200}, {Trust::stranger, Manner::good, 0},
		{Trust::other_host, Manner::good, 0}, {Trust::none, Manner::refuses, 502}, {Trust::none, Manner::silent, 0},
		{Trust::good, Manner::silent, 0}, {Trust::none, Manner::drips, 0}, {Trust::none, Manner::breaks_off, 0},
		{Trust::good, Manner::breaks_off, 0}, {Trust::none, Manner::floods, 0}};
	for (const auto& one: cases) {
		CAPTURE(int(one.trust));
		CAPTURE(int(one.manner));
		GameServer server(one.trust);
		server.answers = one.manner;
		HttpRequest request{.method = "POST",
			.url = server.address() + "/v2/account/authenticate/device?create=true",
			.headers = {{"Authorization", "Basic eDo="}},
			.body = R"({"id":"0123456789abcdef"})"};
		if (one.status == 0) request.seconds = 0.4;
		const std::optional<HttpReply> reply = answer_to(request);
		CHECK(reply);  // a server that is silent or drips would hold it for minutes
		if (!reply) continue;
		CHECK(reply->status == one.status);
		CHECK((reply->body.find("token") != std::string::npos) == (one.status == 200));
	}
}
