#ifndef __EMSCRIPTEN__
#include "engine/net/inbox.h"
#include "engine/net/line.h"

#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <atomic>
#include <deque>
#include <mutex>

namespace websocket = boost::beast::websocket;

constexpr auto PATIENCE = std::chrono::seconds(15);  // with a server that opens or closes
constexpr size_t MOST_TO_SEND = 256;                 // messages that a server may leave lying

namespace {
struct Shared {  // by both threads
	explicit Shared(Net::Keep keep) : inbox(keep) {}
	std::atomic<Socket::State> state = Socket::State::connecting;
	std::mutex mutex;
	Inbox inbox;
};

struct Line {  // on the network's thread
	virtual ~Line() = default;
	virtual void begin(const Address&) = 0;
	virtual void send(std::string text) = 0;
	virtual void close() = 0;
};

template <class Stream> class OpenLine : public Line, public std::enable_shared_from_this<OpenLine<Stream>> {
public:
	template <class... Needs> OpenLine(std::shared_ptr<Shared> with, Needs&&... needs)
		: shared(std::move(with)),
		  stream(network(), needs...) {}

	void begin(const Address& to) override {
		clock.expires_after(PATIENCE);
		clock.async_wait([self = this->shared_from_this()](Error broken_off) {
			if (!broken_off) self->end();
		});
		connect(stream.next_layer(), to, [self = this->shared_from_this(), to](bool reached) {
			if (self->over || !reached) self->end();
			else self->greet(to);
		});
	}

	void send(std::string text) override {
		if (over || to_send.size() >= MOST_TO_SEND) return end();
		to_send.push_back(std::move(text));
		if (to_send.size() == 1) write();
	}

	void close() override {
		if (over || !greeted) return end();
		// It says goodbye, and `listen` ends when the server has answered, or after a while.
		stream.async_close(websocket::close_code::normal, [self = this->shared_from_this()](Error) { self->end(); });
	}

private:
	void greet(const Address& to) {
		websocket::stream_base::timeout patience{PATIENCE, websocket::stream_base::none(), false};
		stream.set_option(patience);
		stream.read_message_max(Inbox::LONGEST);
		stream.async_handshake(to.authority(), to.path, [self = this->shared_from_this()](Error refused) {
			if (self->over || refused) return self->end();
			self->clock.cancel();
			self->greeted = true;
			auto before = Socket::State::connecting;  // unless it was closed meanwhile
			self->shared->state.compare_exchange_strong(before, Socket::State::open);
			self->listen();
		});
	}
	void listen() {
		stream.async_read(buffer, [self = this->shared_from_this()](Error closed, size_t) {
			if (closed || !self->keep(beast::buffers_to_string(self->buffer.data()))) return self->end();
			self->buffer.clear();
			self->listen();
		});
	}
	bool keep(std::string text) {
		const std::lock_guard lock(shared->mutex);
		return shared->inbox.add(std::move(text));
	}
	void write() {
		stream.async_write(asio::buffer(to_send.front()), [self = this->shared_from_this()](Error error, size_t) {
			if (error) return self->end();
			self->to_send.pop_front();
			if (!self->to_send.empty()) self->write();
		});
	}
	void end() {
		over = true;
		clock.cancel();
		beast::get_lowest_layer(stream).close();
		shared->state = Socket::State::closed;
	}

	std::shared_ptr<Shared> shared;
	websocket::stream<Stream> stream;
	asio::steady_timer clock{network()};
	bool greeted = false, over = false;
	std::deque<std::string> to_send;
	beast::flat_buffer buffer;
};

class DesktopSocket : public Socket {
public:
	DesktopSocket(const std::string& url, Net::Keep keep) : shared(std::make_shared<Shared>(keep)) {
		const std::optional<Address> to = Address::read(url, "ws");
		if (!to) {
			shared->state = State::closed;
			return;
		}
		if (to->secure) line = std::make_shared<OpenLine<Secure>>(shared, authorities());
		else line = std::make_shared<OpenLine<Plain>>(shared);
		asio::post(network(), [to = *to, line = line] { line->begin(to); });
	}
	~DesktopSocket() override { DesktopSocket::close(); }

	State state() const override { return shared->state; }
	void send(std::string text) override {
		if (state() != State::open) return;
		asio::post(network(), [text = std::move(text), line = line]() mutable { line->send(std::move(text)); });
	}
	std::optional<std::string> receive() override {
		const std::lock_guard lock(shared->mutex);
		return shared->inbox.take();
	}
	void close() override {
		if (state() == State::closed) return;
		shared->state = State::closed;
		asio::post(network(), [line = line] { line->close(); });
	}

private:
	std::shared_ptr<Shared> shared;
	std::shared_ptr<Line> line;
};
}

std::unique_ptr<Socket> Net::open(std::string url, Keep keep) { return std::make_unique<DesktopSocket>(url, keep); }
#endif
