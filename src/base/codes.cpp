/*
 * Turns bytes into other forms and back: gzip through zlib, base64 and hex by hand, and random
 * bytes from the system. Both gzip directions share one loop: feed() hands over input when the
 * stream has used up the last, and step() collects one piece of output, until zlib reports the
 * end. Bad input gives nothing back, while a failure that leaves no usable result on the way out
 * ends the program.
 */
#include "base/codes.h"
#include "base/log.h"

#include <unistd.h>
#include <zlib.h>

#include <algorithm>
#include <array>
#include <cstdint>
#include <cstdlib>

namespace {
// 15 is zlib's largest window, 32 KB; adding 16 asks for the gzip wrapping instead of zlib's own.
constexpr int WITH_GZIP_HEADER = 15 + 16;
constexpr std::string_view BASE64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

void feed(z_stream& stream, std::string_view& left) {
	// Input that zlib has not used yet must stay where it is, so nothing new is set before it is
	// gone.
	if (stream.avail_in > 0 || left.empty()) return;
	const size_t count = std::min<size_t>(left.size(), 1 << 30);  // zlib counts in 32 bits
	stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(left.data()));
	stream.avail_in = uInt(count);
	left.remove_prefix(count);
}

// The next piece of output, added to `out`.
template <class Work> int step(z_stream& stream, std::string& out, Work work) {
	std::array<char, 1 << 14> piece;
	stream.next_out = reinterpret_cast<Bytef*>(piece.data());
	stream.avail_out = uInt(piece.size());
	const int answer = work();
	// avail_out counts what is still free, so the difference is what this call wrote.
	out.append(piece.data(), piece.size() - stream.avail_out);
	return answer;
}

std::array<int8_t, 256> base64_values() {
	std::array<int8_t, 256> values;
	values.fill(-1);
	for (size_t i = 0; i < BASE64.size(); ++i) values[uint8_t(BASE64[i])] = int8_t(i);
	// The second alphabet differs in two letters only, which share the values 62 and 63.
	values['-'] = values['+'];
	values['_'] = values['/'];
	return values;
}
}

std::string gzip(std::string_view data) {
	std::string packed;
	z_stream stream = {};
	if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, WITH_GZIP_HEADER, 8, Z_DEFAULT_STRATEGY) != Z_OK)
		std::abort();  // out of memory
	int answer = Z_OK;
	while (answer != Z_STREAM_END) {
		feed(stream, data);
		// `data` is empty once feed() has handed over its last piece, and only then may the stream
		// be told to finish.
		answer = step(stream, packed, [&] { return deflate(&stream, data.empty() ? Z_FINISH : Z_NO_FLUSH); });
	}
	deflateEnd(&stream);
	return packed;
}

std::optional<std::string> gunzip(std::string_view packed, size_t most) {
	std::string data;
	z_stream stream = {};
	if (inflateInit2(&stream, WITH_GZIP_HEADER) != Z_OK) return std::nullopt;
	int answer = Z_OK;
	// Checked after each piece of 16 KB, so a small input that unpacks to a huge one overshoots
	// `most` by one piece at the most. Input that is cut short ends the loop too: zlib then makes
	// no progress and answers with an error.
	while (answer == Z_OK && data.size() <= most) {
		feed(stream, packed);
		answer = step(stream, data, [&] { return inflate(&stream, Z_NO_FLUSH); });
	}
	inflateEnd(&stream);
	if (answer != Z_STREAM_END || data.size() > most) return std::nullopt;
	return data;
}

std::string to_base64(std::string_view data) {
	std::string text;
	text.reserve((data.size() + 2) / 3 * 4);
	for (size_t i = 0; i < data.size(); i += 3) {
		const auto byte = [&](size_t at) { return at < data.size() ? uint32_t(uint8_t(data[at])) : 0; };
		// Missing bytes count as 0. A lone "A" (0x41) gives 0x410000, whose top two groups of six
		// are both 16: "QQ==".
		const uint32_t bits = byte(i) << 16 | byte(i + 1) << 8 | byte(i + 2);
		text += BASE64[bits >> 18];
		text += BASE64[bits >> 12 & 63];
		text += i + 1 < data.size() ? BASE64[bits >> 6 & 63] : '=';
		text += i + 2 < data.size() ? BASE64[bits & 63] : '=';
	}
	return text;
}

std::optional<std::string> from_base64(std::string_view text) {
	static const std::array<int8_t, 256> values = base64_values();
	if (text.size() % 4 == 0)
		for (int padding = 0; padding < 2 && !text.empty() && text.back() == '='; ++padding) text.remove_suffix(1);
	// One letter left over carries 6 bits, too few for a byte.
	if (text.size() % 4 == 1) return std::nullopt;

	std::string data;
	data.reserve(text.size() / 4 * 3 + 2);
	uint32_t bits = 0;
	int held = 0;
	for (const char letter: text) {
		const int value = values[uint8_t(letter)];
		if (value < 0) return std::nullopt;
		// Old bits run out at the top unharmed: at most 12 are waiting at a time, and the mask
		// below takes 8 of them.
		bits = bits << 6 | uint32_t(value);
		held += 6;
		if (held < 8) continue;
		held -= 8;
		data += char(bits >> held & 0xFF);
	}
	return data;
}

std::string to_hex(std::string_view data) {
	std::string text;
	for (const char byte: data) {
		text += "0123456789abcdef"[uint8_t(byte) >> 4];
		text += "0123456789abcdef"[uint8_t(byte) & 15];
	}
	return text;
}

std::string secure_random(size_t count) {
	std::string bytes(count, 0);
	for (size_t done = 0; done < count;) {
		const size_t piece = std::min<size_t>(count - done, 256);  // the most that the system gives at once
		if (getentropy(bytes.data() + done, piece) != 0) {
			Log::error("the system has no secure random numbers");
			std::abort();  // a secret that can be guessed is worse
		}
		done += piece;
	}
	return bytes;
}
