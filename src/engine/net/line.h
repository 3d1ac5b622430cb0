#pragma once
// A connection of the desktop, up to the point where both sides may speak: name look-up, TCP, and encryption where the
// address asks for it. Only http.cpp and socket.cpp include this.
//
// All of it runs on one thread of its own, which ends at this folder's border: whoever is asked from the main thread posts
// to network().
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace asio = boost::asio;
namespace beast = boost::beast;
using Error = boost::system::error_code;
using Plain = beast::tcp_stream;
using Secure = beast::ssl_stream<Plain>;

struct Address {
	bool secure = false;
	std::string host, port, path;
	std::string authority() const;  // as it stands in the request

	// Of "https://example.org/login", where `scheme` is "http". Nothing for what we do not speak.
	static std::optional<Address> read(std::string_view url, std::string_view scheme);
};

asio::io_context& network();
asio::ssl::context& authorities();
void encrypt(Secure&, const std::string& host);  // names the host to the server, and in the certificate

// Whoever calls keeps itself alive in `then`, which always comes, though late: a name look-up cannot be broken off. So ask
// then whether the answer still matters.
template <class Stream> void connect(Stream& stream, Address to, std::function<void(bool reached)> then) {
	using TCP = asio::ip::tcp;
	const auto names = std::make_shared<TCP::resolver>(network());
	const auto look_up = [&stream, to, names, then = std::move(then)](Error error, TCP::resolver::results_type found) {
		for (const auto& place: found)
			if (!to.secure && !place.endpoint().address().is_loopback()) error = asio::error::access_denied;
		if (error) return then(false);
		beast::get_lowest_layer(stream).async_connect(found, [&stream, to, then](Error refused, const TCP::endpoint&) {
			Error no_matter;
			beast::get_lowest_layer(stream).socket().set_option(TCP::no_delay(true), no_matter);
			if constexpr (std::is_same_v<Stream, Secure>) {
				if (refused) return then(false);
				encrypt(stream, to.host);
				stream.async_handshake(asio::ssl::stream_base::client, [then](Error distrusted) { then(!distrusted); });
			} else {
				then(!refused);
			}
		});
	};
	names->async_resolve(to.host, to.port, look_up);
}
