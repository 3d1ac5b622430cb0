#include "engine/net.h"

#include <doctest/doctest.h>

#include <chrono>
#include <thread>

static Task<> ask(HttpRequest request, std::optional<HttpReply>& reply) {
	reply = co_await Net::fetch(std::move(request));
}

// Nobody is there, or nobody may be asked: the answer is that none came, and soon.
TEST_CASE("a request that reaches nobody ends without an answer") {
	for (const char* url: {"http://127.0.0.1:1/", "http://localhost:1", "https://127.0.0.1:1/", "http://[::1]:1/",
			 "http://192.0.2.1/", "ftp://127.0.0.1/", "http://", "http://127.0.0.1:1/a b", ""}) {
		CAPTURE(url);
		Tasks tasks;
		Scope scope(tasks);
		std::optional<HttpReply> reply;
		scope.start(ask({.url = url}, reply));
		const std::unique_ptr<Socket> socket = Net::open("ws" + std::string(url).substr(url[0] == 'h' ? 4 : 0));
		for (int i = 0; i < 500 && (!reply || socket->state() != Socket::State::closed); ++i) {
			std::this_thread::sleep_for(std::chrono::milliseconds(2));
			tasks.frame(0.002);
		}
		CHECK(reply);
		if (reply) CHECK(reply->status == 0);
		CHECK(socket->state() == Socket::State::closed);
	}
}
