/*
 * Carries texts and calls between the program and its page. A text from the page waits in one
 * shared buffer, so answer() must take it before the next is asked for. Calls from the page come
 * with a number that finds the function offered under it.
 */
#include "engine/page.h"

#include "engine/page_calls.h"

#include "base/json.h"

#include <map>
#include <utility>

namespace Page {
static std::string room;  // where the page leaves a text for us
static std::map<int, Offered> offers;

std::string answer() { return std::exchange(room, {}); }

#ifdef __EMSCRIPTEN__
extern "C" {
EMSCRIPTEN_KEEPALIVE char* page_room(int size) {
	room.resize(size_t(size));
	return room.data();
}
EMSCRIPTEN_KEEPALIVE void page_called(int number) {
	// Taken even when the number is unknown, or the text would be left for the next answer().
	const std::optional<Value> arguments = read_json(answer());
	const auto offer = offers.find(number);
	if (offer == offers.end()) return;
	const Offered call = offer->second;  // it may drop the offer
	const auto* list = arguments ? arguments->as<Value::List>() : nullptr;
	call(list ? *list : Value::List());
}
}
#endif

std::string origin() {
	page_origin();
	return answer();
}

std::optional<std::string> query(std::string_view name) {
	if (!page_query(std::string(name).c_str())) return std::nullopt;
	return answer();
}

std::string value(const std::string& name) {
	page_value(name.c_str());
	return answer();
}

void publish(const std::string& name, const std::string& text) { page_publish(name.c_str(), text.c_str()); }
void call(const std::string& name, const Value::List& arguments) {
	page_call(name.c_str(), write_json(arguments).c_str());
}

Offer offer(const std::string& object, const std::string& name, Offered function) {
	static int last = 0;
	// Numbers aren't used twice, so a late call to a withdrawn offer finds nothing.
	const int number = ++last;
	offers[number] = std::move(function);
	page_offer(object.c_str(), name.c_str(), number);
	// The pointer is null, but its deleter still runs when the last copy goes.
	return Offer(nullptr, [object, name, number](void*) {
		offers.erase(number);
		page_withdraw(object.c_str(), name.c_str(), number);
	});
}

void keep_files() { page_keep_files(); }
Files::Kept kept() { return Files::Kept(page_kept()); }
}
