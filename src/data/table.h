#pragma once
// A constant table: rows in a fixed order, each found by its id. Nothing is built when the program starts.
//
//   constexpr Item rows[] = {{.id = "hoe", ...}, ...};
//   constexpr auto places = places_of(rows);               // does not compile when an id stands twice
//   constinit const Table<Item> ITEMS(rows, places);
#include <array>
#include <cstdint>
#include <initializer_list>
#include <string_view>
#include <type_traits>

// A list inside a row. It lives as long as the row, so rows are never copied into containers: point to them.
template <class T> using List = std::initializer_list<T>;

template <class T> constexpr bool has(List<T> list, const std::type_identity_t<T>& wanted) {
	for (const T& entry: list)
		if (entry == wanted) return true;
	return false;
}

struct Range {
	int min = 0, max = 0;  // both included
	constexpr bool contains(int64_t number) const { return number >= min && number <= max; }
};

struct Amount {  // so many pieces of one item
	std::string_view id;
	int n = 1;
};

struct Weighted {  // for Rng::pick_weighted
	std::string_view id;
	int weight = 1;
};

namespace table_detail {
constexpr uint32_t hash(std::string_view text) {
	uint32_t sum = 2166136261u;
	for (const char letter: text) sum = (sum ^ uint8_t(letter)) * 16777619u;
	return sum ^ sum >> 15;
}
constexpr size_t room_for(size_t rows) {
	size_t room = 2;
	while (room < rows * 2) room *= 2;
	return room;
}
inline void id_stands_twice() {}
}

template <class Row, size_t N> constexpr auto places_of(const Row (&rows)[N]) {
	std::array<uint16_t, table_detail::room_for(N)> places = {};  // row number + 1, 0 where free
	for (size_t row = 0; row < N; ++row) {
		size_t place = table_detail::hash(rows[row].id) % places.size();
		for (; places[place] != 0; place = (place + 1) % places.size())
			if (rows[places[place] - 1].id == rows[row].id) table_detail::id_stands_twice();
		places[place] = uint16_t(row + 1);
	}
	return places;
}

template <class Row> class Table {
public:
	template <size_t N, size_t Room>
	constexpr Table(const Row (&all)[N], const std::array<uint16_t, Room>& places_by_id)
		: rows(all),
		  count(N),
		  places(places_by_id.data()),
		  mask(Room - 1) {}

	const Row* find(std::string_view id) const {
		for (size_t place = table_detail::hash(id) & mask; places[place] != 0; place = (place + 1) & mask)
			if (const Row& row = rows[places[place] - 1]; row.id == id) return &row;
		return nullptr;
	}
	const Row& operator[](std::string_view id) const {  // an empty row for an unknown id
		static constexpr Row none = {};
		const Row* row = find(id);
		return row ? *row : none;
	}
	bool contains(std::string_view id) const { return find(id) != nullptr; }

	const Row* begin() const { return rows; }
	const Row* end() const { return rows + count; }
	size_t size() const { return count; }

private:
	const Row* rows;
	size_t count;
	const uint16_t* places;
	size_t mask;
};
