#ifdef __EMSCRIPTEN__
#include "engine/net/inbox.h"
#include "engine/page_calls.h"

#include "base/json.h"

#include <map>

namespace {
struct Line {
	explicit Line(Net::Keep keep) : inbox(keep) {}
	Socket::State state = Socket::State::connecting;
	Inbox inbox;
};
std::map<int, std::optional<HttpReply>> replies;  // nothing: it has yet to come
std::map<int, Line*> lines;
int last = 0;

// An answer that its task no longer waits for finds no place.
struct Place {
	int number = ++last;
	Place() { replies[number]; }
	~Place() { replies.erase(number); }
};

class PageSocket : public Socket {
public:
	PageSocket(const std::string& url, Net::Keep keep) : line(keep) {
		lines[number] = &line;
		page_open_socket(number, url.c_str());
	}
	~PageSocket() override {
		page_close_socket(number);
		lines.erase(number);
	}
	State state() const override { return line.state; }
	void send(std::string text) override {
		if (line.state == State::open) page_send(number, text.c_str());
	}
	std::optional<std::string> receive() override { return line.inbox.take(); }
	void close() override {
		line.state = State::closed;
		page_close_socket(number);
	}

private:
	int number = ++last;
	Line line;
};
}

extern "C" {
EMSCRIPTEN_KEEPALIVE void page_fetched(int number, int status) {
	std::string body = Page::answer();
	const auto reply = replies.find(number);
	if (reply != replies.end()) reply->second = HttpReply{status, std::move(body)};
}
EMSCRIPTEN_KEEPALIVE void page_socket_opened(int number) {
	if (lines.count(number)) lines[number]->state = Socket::State::open;
}
EMSCRIPTEN_KEEPALIVE void page_socket_closed(int number) {
	if (lines.count(number)) lines[number]->state = Socket::State::closed;
}
EMSCRIPTEN_KEEPALIVE void page_received(int number) {
	std::string text = Page::answer();
	if (!lines.count(number) || lines[number]->inbox.add(std::move(text))) return;
	lines[number]->state = Socket::State::closed;
	page_close_socket(number);
}
}

Task<HttpReply> Net::fetch(HttpRequest request) {
	const Place place;
	Value::Object headers;
	for (const auto& [name, value]: request.headers) headers.emplace_back(name, value);
	page_fetch(place.number, request.method.c_str(), request.url.c_str(), write_json(headers).c_str(),
		request.body.c_str(), request.seconds);
	while (!replies[place.number]) co_await next_frame();
	co_return std::move(*replies[place.number]);
}

std::unique_ptr<Socket> Net::open(std::string url, Keep keep) { return std::make_unique<PageSocket>(url, keep); }
#endif
