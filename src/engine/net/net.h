#pragma once
// Requests over HTTP, and sockets that stay open. Only the task that asked waits, and all answers come to the main thread.
//
//   const HttpReply reply = co_await Net::fetch({.method = "POST", .url = base + "/login", .body = "{}"});
//   if (reply.good()) read(reply.body);
//
//   const std::unique_ptr<Socket> socket = Net::open("wss://example.org/ws");
//   while (const auto text = socket->receive()) read(*text);  // in each frame
//
// Certificate and host name are always checked. An authority of one's own is named by its file, in SSL_CERT_FILE; the page
// asks the browser's. Without encryption the desktop speaks only to this machine. No redirect is followed.
#include "base/tasks.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct HttpRequest {
	std::string method = "GET", url;
	std::vector<std::pair<std::string, std::string>> headers = {};
	std::string body = {};
	double seconds = 15;  // for the whole of it, however slowly the answer comes
};

struct HttpReply {
	int status = 0;  // 0: no answer came, or one of more than 4 MB
	std::string body = {};
	bool good() const { return status >= 200 && status < 300; }
};

class Socket {  // closes when it goes
public:
	enum class State : uint8_t { connecting, open, closed };
	virtual ~Socket() = default;
	virtual State state() const = 0;
	virtual void send(std::string text) = 0;           // nothing happens unless it is open
	virtual std::optional<std::string> receive() = 0;  // the next message, also after it has closed
	virtual void close() = 0;
};

namespace Net {
Task<HttpReply> fetch(HttpRequest);

// Of messages for which `keep` names the same number, only so many of the newest wait to be received: a hidden page gets
// messages for hours and asks for none. 0: all of them. It looks at the text and at nothing else, for it may be called at
// any time and from any thread. A socket closes when 1,000 messages wait, and at one of more than 1 MB.
using Keep = int (*)(std::string_view message);
std::unique_ptr<Socket> open(std::string url, Keep keep = nullptr);
}
