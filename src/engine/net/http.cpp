#ifndef __EMSCRIPTEN__
#include "engine/net/line.h"
#include "engine/net/net.h"

#include <boost/beast/http.hpp>

#include <atomic>

namespace http = boost::beast::http;

constexpr uint64_t LONGEST = 4 << 20;  // bytes of a reply

namespace {
struct Answer {
	HttpReply reply;
	std::atomic<bool> come = false;  // from then on the reply is the main thread's
};

// One request with its answer. It lives in its own callbacks.
template <class Stream> class Exchange : public std::enable_shared_from_this<Exchange<Stream>> {
public:
	template <class... Needs> Exchange(std::shared_ptr<Answer> to, Needs&&... needs)
		: answer(std::move(to)),
		  stream(network(), needs...) {}

	void begin(const Address& to, HttpRequest wish) {
		clock.expires_after(std::chrono::milliseconds(int64_t(wish.seconds * 1000)));
		clock.async_wait([self = this->shared_from_this()](Error broken_off) {
			if (!broken_off) self->end(false);
		});
		request.method_string(wish.method);
		request.target(to.path);
		request.version(11);
		request.set(http::field::host, to.authority());
		request.set(http::field::connection, "close");
		for (const auto& [name, value]: wish.headers) request.set(name, value);
		request.body() = std::move(wish.body);
		request.prepare_payload();
		reply.body_limit(LONGEST);
		connect(stream, to, [self = this->shared_from_this()](bool reached) {
			if (self->over || !reached) self->end(false);
			else self->ask();
		});
	}

private:
	void ask() {
		http::async_write(stream, request, [self = this->shared_from_this()](Error error, size_t) {
			if (error) self->end(false);
			else self->listen();
		});
	}
	void listen() {
		http::async_read(
			stream, buffer, reply, [self = this->shared_from_this()](Error error, size_t) { self->end(!error); });
	}
	void end(bool well) {
		if (!over && well) answer->reply = {int(reply.get().result_int()), std::move(reply.get().body())};
		over = true;
		clock.cancel();
		beast::get_lowest_layer(stream).close();
		answer->come = true;
	}

	std::shared_ptr<Answer> answer;
	Stream stream;
	asio::steady_timer clock{network()};
	bool over = false;
	http::request<http::string_body> request;
	http::response_parser<http::string_body> reply;
	beast::flat_buffer buffer;
};
}

Task<HttpReply> Net::fetch(HttpRequest request) {
	const std::optional<Address> to = Address::read(request.url, "http");
	if (!to) co_return HttpReply();
	const auto answer = std::make_shared<Answer>();
	asio::post(network(), [to = *to, request = std::move(request), answer] {
		if (to.secure) std::make_shared<Exchange<Secure>>(answer, authorities())->begin(to, request);
		else std::make_shared<Exchange<Plain>>(answer)->begin(to, request);
	});
	while (!answer->come) co_await next_frame();
	co_return std::move(answer->reply);
}
#endif
