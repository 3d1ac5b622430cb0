#ifndef __EMSCRIPTEN__
#include "engine/net/line.h"

#include <thread>

std::string Address::authority() const {
	const std::string name = host.find(':') == std::string::npos ? host : '[' + host + ']';
	return port == (secure ? "443" : "80") ? name : name + ':' + port;
}

std::optional<Address> Address::read(std::string_view url, std::string_view scheme) {
	Address made;
	if (url.substr(0, scheme.size()) != scheme) return std::nullopt;
	url.remove_prefix(scheme.size());
	if (url.substr(0, 1) == "s") {
		made.secure = true;
		url.remove_prefix(1);
	}
	if (url.substr(0, 3) != "://") return std::nullopt;
	url.remove_prefix(3);

	const size_t end = std::min(url.find_first_of("/?#"), url.size());
	std::string_view place = url.substr(0, end);
	made.path = url.substr(end, url.find('#') - end);
	if (made.path.substr(0, 1) != "/") made.path.insert(0, "/");
	const size_t bracket = place.find(']');  // around an address that has colons of its own
	const size_t colon = place.find(':', bracket == place.npos ? 0 : bracket);
	made.port = colon == place.npos ? made.secure ? "443" : "80" : std::string(place.substr(colon + 1));
	place = place.substr(0, colon);
	made.host = bracket == place.npos ? place : place.substr(1, bracket - 1);

	const auto strange = [](char letter) { return letter <= ' ' || letter == 0x7f || letter == '@'; };
	const std::string all = made.host + made.port + made.path;
	if (made.host.empty() || std::any_of(all.begin(), all.end(), strange)) return std::nullopt;
	return made;
}

namespace {
// Stopped at the end of the program, but never destroyed: that would wait for a name look-up, and without a network those
// take minutes.
struct Thread {
	asio::io_context& work = *new asio::io_context(1);
	asio::executor_work_guard<asio::io_context::executor_type> open = asio::make_work_guard(work);
	std::thread thread{[this] { work.run(); }};
	~Thread() {
		work.stop();
		thread.join();
	}
};
}

asio::io_context& network() {
	static const int encryption = OPENSSL_init_ssl(0, nullptr);  // first, so that it is cleaned up after the thread
	static Thread one;
	(void)encryption;
	return one.work;
}

asio::ssl::context& authorities() {
	static asio::ssl::context& one = [&]() -> asio::ssl::context& {
		auto& made = *new asio::ssl::context(asio::ssl::context::tls_client);
		made.set_default_verify_paths();
		made.set_verify_mode(asio::ssl::verify_peer);
		SSL_CTX_set_min_proto_version(made.native_handle(), TLS1_2_VERSION);
		return made;
	}();
	return one;
}

void encrypt(Secure& stream, const std::string& host) {
	Error no_address;
	asio::ip::make_address(host, no_address);
	if (no_address) SSL_set_tlsext_host_name(stream.native_handle(), host.c_str());
	stream.set_verify_callback(asio::ssl::host_name_verification(host));
}
#endif
