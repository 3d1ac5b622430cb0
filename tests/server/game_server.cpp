/*
 * Serves HTTP and WebSocket, with or without TLS, on the loopback address from a single thread.
 * Each accepted connection becomes a Visit, which reads a request, picks its manner and passes the
 * request to the accounts or, once upgraded, its messages to the meeting under a session number. A
 * timer moves the accounts' clock and has the meeting send its news. Accounts, meeting and
 * connections have no lock: after the start, work on them from other threads goes through
 * on_thread().
 */
#include "server/game_server.h"

#include "base/codes.h"
#include "base/files.h"
#include "base/log.h"
#include "server/certificates.h"

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <deque>
#include <filesystem>
#include <future>
#include <thread>

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using TCP = asio::ip::tcp;
using Error = boost::system::error_code;
using Plain = TCP::socket;
using Secure = beast::ssl_stream<TCP::socket>;
using namespace std::chrono_literals;

constexpr auto BETWEEN_SNAPSHOTS = 200ms;
constexpr size_t LONGEST_MESSAGE = 4096;
constexpr std::string_view BEHIND_RELAY = "/nakama";  // a part of the address that the real server never sees

// The length is right even where the body is nonsense. The status may bring further header lines
// with it, as the 301 below does.
static std::string whole_answer(std::string_view status, std::string_view body) {
	return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\n\r\n{}", status, body.size(), body);
}
static const std::string ODD_ANSWERS[] = {
	whole_answer("200 OK", R"({"token":)"),
	whole_answer("200 OK", "[]"),
	whole_answer("200 OK", R"({"token":7,"payload":[],"objects":{"0":1},"acks":"none"})"),
	whole_answer("200 OK", R"({"token":"..","payload":"{{{{","objects":[7],"acks":[[]]})"),
	whole_answer("999 ", ""),
	whole_answer("301 Moved\r\nLocation: http://127.0.0.1:1/", ""),
	"HTTP/1.1 200 OK\r\nContent-Length: 99999999999999999999999\r\n\r\n{}",
	"\x16\x03\x01 what?\r\n\r\n",
};
static const char* const ODD_MESSAGES[] = {
	"", "hello", "[]", R"({"match":7,"match_data":7,"error":7})", R"({"error":{"message":"srv.nothing_of_that_name"}})",
	R"({"match_data":{"op_code":"10","data":"%%%"}})",
	R"({"match_data":{"op_code":"1e999","data":"W10="}})",                         // []
	R"({"match_data":{"op_code":10,"data":"eyJwbGF5ZXJzIjpbMSxudWxsLFtdXX0="}})",  // {"players":[1,null,[]]}
};

namespace {
// Hides whether a connection is encrypted, so that the server can keep both kinds in one list.
struct Line {
	virtual ~Line() = default;
	virtual void say(std::string message) = 0;
	virtual void hang_up() = 0;  // politely, but without a reason
	virtual void drop() = 0;
	virtual void tick() = 0;
};
}

// The io_context stands before the acceptor and the timer, which are built from it and must be
// destroyed before it.
struct GameServer::Inside {
	Inside(GameServer& whole, Trust trust, uint16_t wanted_port);
	~Inside();

	void listen();
	void accept();
	void tick();
	void close_all();
	void on_thread(const std::function<void()>& work);

	GameServer& face;
	asio::io_context work{1};
	std::optional<asio::ssl::context> secrets;
	TCP::acceptor door{work};
	asio::steady_timer clock{work};
	// Port 0 asks for a free one; listen() then puts the real port here, and later calls bind to
	// that again.
	TCP::endpoint place;

	server::Accounts accounts;
	server::Meeting meeting;
	std::vector<std::weak_ptr<Line>> lines;             // all connections
	std::map<int64_t, std::weak_ptr<Line>> sockets_by;  // session
	int64_t sessions = 0;
	// Shared by odd answers, odd messages and the choice of framing in written().
	unsigned odd = 0;  // which nonsense comes next
	std::thread thread;
};

// ---- one connection, which lives in its own callbacks
namespace {
template <class Stream> class Visit : public Line, public std::enable_shared_from_this<Visit<Stream>> {
public:
	template <class... Needs> Visit(GameServer::Inside& whole, TCP::socket&& socket, Needs&... needs)
		: at(whole),
		  stream(std::move(socket), needs...) {}

	// Not part of the constructor, because shared_from_this() works only once a shared pointer
	// owns the visit.
	void begin() {
		if constexpr (std::is_same_v<Stream, Secure>)
			stream.next_layer().async_handshake(asio::ssl::stream_base::server, then([this] { read(); }));
		else read();
	}

	void say(std::string message) override {
		if (!open || closing) return;
		to_say.push_back(std::move(message));
		// Only one write may be under way. A longer queue means that one is, and its callback will
		// fetch this message too.
		if (to_say.size() == 1) write_next();
	}
	void hang_up() override {
		// Messages still queued are given up, as write_next() stops once closing is set.
		if (!open || std::exchange(closing, true)) return;
		stream.async_close(websocket::close_code::none, then([this] { drop(); }));
	}
	void drop() override {
		closing = true;
		Error ignored;
		auto& socket = beast::get_lowest_layer(stream);
		// Lingering for 0 seconds makes close() reset the connection and throw away unsent data.
		// Pending operations then end with an error, which lets go of the visit.
		socket.set_option(asio::socket_base::linger(true, 0), ignored);
		socket.close(ignored);
	}
	void tick() override {
		if (!open || closing) return;
		if (manner == Manner::nonsense) say(ODD_MESSAGES[at.odd++ % std::size(ODD_MESSAGES)]);
		// A client that does not read would otherwise let the queue grow without end.
		if (manner == Manner::floods && to_say.size() < 100)
			for (int i = 0; i < 500; ++i) at.meeting.pass_on(13, R"({"id":"1","name":"Ann","text":"Hello"})");
	}

private:
	// Goes on only while the connection stands.
	template <class Next> auto then(Next next) {
		// The callback's shared pointer keeps the visit alive, since the server holds only weak
		// ones. After an error nothing new is started, and the visit goes with its last callback.
		return [self = this->shared_from_this(), next](Error error, auto...) {
			if (!error) next();
		};
	}

	void read() {
		request.emplace();
		// 4194304 bytes here against 262144 in the accounts: a body between the two gets a proper
		// 400, a larger one just ends the connection.
		request->body_limit(1 << 22);  // more than is allowed: it gets an answer
		http::async_read(stream.next_layer(), buffer, *request, then([this] { answer(); }));
	}

	void answer() {
		++at.face.requests;
		const auto& asked = request->get();
		std::string target(asked.target());
		if (target.compare(0, BEHIND_RELAY.size(), BEHIND_RELAY) == 0) target.erase(0, BEHIND_RELAY.size());
		const bool opens = websocket::is_upgrade(asked);
		// Chosen once for each request. An open socket keeps its manner, whatever the server is
		// told later.
		manner = opens ? at.face.sockets : at.face.answers;
		// Cases that break go on to the normal path: a socket has to be opened before it can be
		// silent, talk nonsense or flood, and a dripped or broken answer must first be made.
		switch (manner) {
		case Manner::refuses: return reply("HTTP/1.1 502 Bad Gateway\r\nContent-Length: 0\r\n\r\n");
		case Manner::silent:
			if (!opens) return wait_for_end();
			break;
		case Manner::nonsense:
			if (!opens) return reply(ODD_ANSWERS[at.odd++ % std::size(ODD_ANSWERS)], false);
			break;
		case Manner::floods:
			if (!opens) return flood("HTTP/1.1 200 OK\r\n\r\n{\"token\":\"");
			break;
		case Manner::drips:
			// The blank line that ends a header is missing, so the handshake is never complete.
			if (opens) return drip("HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\n");
			break;
		case Manner::good:
		case Manner::breaks_off: break;
		}
		if (opens && target.compare(0, 4, "/ws?") == 0) return open_socket(target);
		// The request takes full effect here, even if the client never gets to see the whole
		// answer.
		const server::Reply made = at.accounts.answer(
			{std::string(asked.method_string()), target, std::string(asked[http::field::authorization]), asked.body()});
		const std::string whole = written(made);
		if (manner == Manner::drips) return drip(whole);
		// At least one byte is always missing: a body of 40 bytes loses 21 from the end of the
		// answer.
		if (manner == Manner::breaks_off) return reply(whole.substr(0, whole.size() - made.body.size() / 2 - 1), false);
		reply(whole);
	}

	std::string written(const server::Reply& made) {
		std::string head = fmt::format("HTTP/1.1 {} {}\r\nContent-Type: application/json\r\n", made.status,
			std::string(http::obsolete_reason(http::int_to_status(unsigned(made.status)))));
		if (!request->get().keep_alive()) head += "Connection: close\r\n";
		// Takes turns between a stated length and chunks, so clients meet both. A chunk of size 0
		// would end the body, so it must not be empty; the accounts always send at least {}.
		if (at.odd++ % 2 == 0) return head + fmt::format("Content-Length: {}\r\n\r\n{}", made.body.size(), made.body);
		return head +
			   fmt::format("Transfer-Encoding: chunked\r\n\r\n{:x}\r\n{}\r\n0\r\n\r\n", made.body.size(), made.body);
	}

	void reply(std::string text, bool stays = true) {
		// Kept in a member because async_write() does not copy it, and it must last until the
		// write is done.
		said = std::move(text);
		stays = stays && request->get().keep_alive();
		asio::async_write(stream.next_layer(), asio::buffer(said), then([this, stays] {
			if (stays) return read();
			Error ignored;
			// Only the sending side is shut. Reading on until the client closes avoids a reset,
			// which could cost it the end of the answer.
			beast::get_lowest_layer(stream).shutdown(TCP::socket::shutdown_send, ignored);
			wait_for_end();
		}));
	}
	void wait_for_end() {
		// Input is thrown away. The pending read also keeps a silent visit alive until the client
		// leaves.
		stream.next_layer().async_read_some(asio::buffer(rest), then([this] { wait_for_end(); }));
	}
	void flood(std::string text) {
		said = std::move(text);
		// The next 65536 bytes follow only when these are written, so a slow reader holds the
		// flood back instead of filling memory.
		asio::async_write(stream.next_layer(), asio::buffer(said), then([this] { flood(std::string(1 << 16, 'x')); }));
	}
	void drip(std::string text) {
		said = std::move(text);
		// Sends the first byte only; a second later the rest starts over as a new text. "abc" thus
		// takes two pauses.
		asio::async_write(stream.next_layer(), asio::buffer(said, 1), then([this] {
			if (said.size() == 1) return wait_for_end();
			slow.expires_after(1s);
			slow.async_wait(then([this] { drip(said.substr(1)); }));
		}));
	}

	// ---- the socket that stays open
	void open_socket(const std::string& target) {
		const server::Account* const account = at.accounts.who(server::query(target, "token"));
		if (!account) return reply("HTTP/1.1 401 Unauthorized\r\nContent-Length: 0\r\n\r\n");
		stream.set_option(websocket::stream_base::timeout{30s, 25s, true});
		stream.read_message_max(LONGEST_MESSAGE);
		// The account is copied, so the callback does not depend on the pointer from who().
		stream.async_accept(request->get(), then([this, who = *account] {
			open = true;
			buffer.clear();
			session = ++at.sessions;
			// Before enter(), so that anything the meeting sends from within it already finds this
			// connection.
			at.sockets_by[session] = this->weak_from_this();
			if (manner != Manner::silent) at.meeting.enter(session, who);
			listen();
		}));
	}
	void listen() {
		// Does not use then(), because here an error has work to do: end() must take the session
		// out of the meeting.
		stream.async_read(buffer, [self = this->shared_from_this()](Error ended, size_t) {
			if (ended) return self->end();
			const std::string message = beast::buffers_to_string(self->buffer.data());
			self->buffer.clear();
			// The first message ends the connection, and the meeting never hears it.
			if (self->manner == Manner::breaks_off) return self->drop(), self->end();
			if (self->manner != Manner::silent) self->at.meeting.hear(self->session, message);
			self->listen();
		});
	}
	void end() {
		closing = true;
		at.meeting.leave(session);
		at.sockets_by.erase(session);
	}
	void write_next() {
		// The message stays at the front until it is written, as the buffer only refers to it.
		// Adding to a deque's end does not move it.
		stream.async_write(asio::buffer(to_say.front()), then([this] {
			to_say.pop_front();
			if (!to_say.empty() && !closing) write_next();
		}));
	}

	GameServer::Inside& at;
	websocket::stream<Stream> stream;
	beast::flat_buffer buffer;
	std::optional<http::request_parser<http::string_body>> request;
	std::string said;
	std::array<char, 1024> rest;
	asio::steady_timer slow{at.work};
	Manner manner = Manner::good;

	int64_t session = 0;
	bool open = false, closing = false;
	std::deque<std::string> to_say;
};
}

// ---- the server
GameServer::Inside::Inside(GameServer& whole, Trust trust, uint16_t wanted_port)
	: face(whole),
	  place(asio::ip::address_v4::loopback(), wanted_port) {
	// Each bad certificate is wrong in one way only: other_host has the right authority but the
	// wrong name, stranger the right address but another authority.
	if (trust != Trust::none) {
		const Certificate shown =
			Certificates::issue(trust == Trust::other_host ? "example.org" : "127.0.0.1", trust == Trust::stranger);
		secrets.emplace(asio::ssl::context::tls_server);
		secrets->use_certificate_chain(asio::buffer(shown.chain));
		secrets->use_private_key(asio::buffer(shown.key), asio::ssl::context::pem);
	}
	// Gives null for a session that has ended, and what was meant for it is dropped.
	const auto line = [this](int64_t session) {
		const auto found = sockets_by.find(session);
		return found == sockets_by.end() ? nullptr : found->second.lock();
	};
	meeting.send = [line](int64_t to, std::string message) {
		if (const auto found = line(to)) found->say(std::move(message));
	};
	meeting.hang_up = [line](int64_t on) {
		if (const auto found = line(on)) found->hang_up();
	};
	// Both run before the thread starts, so they need no on_thread(), and address() knows the port
	// once the constructor returns.
	listen();
	tick();
	thread = std::thread([this] { work.run(); });
}

GameServer::Inside::~Inside() {
	on_thread([this] { close_all(); });
	// The timer renews itself for ever, so run() would not return by itself and join() would wait
	// without end.
	work.stop();
	thread.join();
}

void GameServer::Inside::listen() {
	meeting.begin_anew();
	// Must follow begin_anew(), so that "farm_join" names the match now held.
	accounts.match = meeting.id;
	Error error;
	door.open(TCP::v4());
	// Has to come before bind(); without it, remains of old connections could keep the port from
	// being taken again.
	door.set_option(TCP::acceptor::reuse_address(true));
	door.bind(place, error);
	if (error) Log::error("port {} is taken", place.port());
	door.listen(TCP::acceptor::max_listen_connections, error);
	place = door.local_endpoint(error);
	accept();
}

void GameServer::Inside::accept() {
	door.async_accept([this](Error error, TCP::socket socket) {
		// Closing the door ends this chain of calls; listen() begins a new one.
		if (error) return;
		const auto welcome = [this](const auto& visit) {
			lines.push_back(visit);
			visit->begin();
		};
		if (secrets) welcome(std::make_shared<Visit<Secure>>(*this, std::move(socket), *secrets));
		else welcome(std::make_shared<Visit<Plain>>(*this, std::move(socket)));
		accept();
	});
}

void GameServer::Inside::tick() {
	// The clock counts ticks, not real time: five of them make a second. It runs on while the
	// server is away.
	accounts.time += std::chrono::duration<double>(BETWEEN_SNAPSHOTS).count();
	meeting.tell_all();
	std::erase_if(lines, [](const auto& line) { return line.expired(); });
	for (const auto& line: lines)
		if (const auto there = line.lock()) there->tick();
	clock.expires_after(BETWEEN_SNAPSHOTS);
	clock.async_wait([this](Error stopped) {
		if (!stopped) tick();
	});
}

void GameServer::Inside::close_all() {
	Error ignored;
	door.close(ignored);
	for (const auto& line: std::exchange(lines, {}))
		if (const auto there = line.lock()) there->drop();
}

// Blocks until the work is done, so the work may refer to the caller's variables. Calling it on
// the server's own thread would wait for itself for ever.
void GameServer::Inside::on_thread(const std::function<void()>& what) {
	std::promise<void> done;
	asio::post(work, [&] {
		what();
		done.set_value();
	});
	done.get_future().wait();
}

GameServer::GameServer(Trust trust, uint16_t port) : inside(std::make_unique<Inside>(*this, trust, port)) {}
GameServer::~GameServer() = default;

std::string GameServer::address() const {
	return fmt::format("{}://127.0.0.1:{}{}", inside->secrets ? "https" : "http", inside->place.port(), BEHIND_RELAY);
}

const std::string& GameServer::authority() {
	// The file has a random name, so that runs side by side do not share it, and is removed when
	// the program ends. path must be declared before written, which uses it.
	struct Paper {
		std::string path = (std::filesystem::temp_directory_path() / (to_hex(secure_random(8)) + ".pem")).string();
		bool written = Files::replace(path, Certificates::authority());
		~Paper() { std::filesystem::remove(path); }
	};
	static const Paper one;
	if (!one.written) Log::error("{} cannot be written", one.path);
	return one.path;
}

void GameServer::go_away() {
	inside->on_thread([this] { inside->close_all(); });
}
// Only after go_away(): opening an acceptor that is still open throws.
void GameServer::come_back() {
	inside->on_thread([this] { inside->listen(); });
}
// The function runs on the server's thread, so it must not call ask(), catch_up(), go_away() or
// come_back() itself.
void GameServer::ask(const std::function<void(server::Accounts&, server::Meeting&)>& what) {
	inside->on_thread([&] { what(inside->accounts, inside->meeting); });
}
