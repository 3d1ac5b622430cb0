#pragma once
// A map that is walked in the order in which its entries were put in.
// References and iterators to an entry hold until that entry is erased, also while others come and go.
#include <initializer_list>
#include <list>
#include <string>
#include <unordered_map>
#include <utility>

template <class Key, class Value> class OrderedMap {
public:
	using Entry = std::pair<const Key, Value>;
	using iterator = typename std::list<Entry>::iterator;
	using const_iterator = typename std::list<Entry>::const_iterator;

	OrderedMap() = default;
	OrderedMap(std::initializer_list<Entry> all) {
		for (const Entry& entry: all) set(entry.first, entry.second);
	}
	OrderedMap(const OrderedMap& other);
	OrderedMap(OrderedMap&& other) noexcept { swap(other); }
	~OrderedMap();
	OrderedMap& operator=(const OrderedMap& other);
	OrderedMap& operator=(OrderedMap&& other) noexcept {
		swap(other);
		return *this;
	}
	void swap(OrderedMap& other) noexcept {
		entries.swap(other.entries);  // list iterators stay good across a swap
		places.swap(other.places);
	}

	Value* find(const Key& key) {
		const auto place = places.find(key);
		return place == places.end() ? nullptr : &place->second->second;
	}
	const Value* find(const Key& key) const { return const_cast<OrderedMap*>(this)->find(key); }
	bool contains(const Key& key) const { return places.count(key) != 0; }
	Value get(const Key& key, Value otherwise = {}) const {
		const Value* value = find(key);
		return value ? *value : otherwise;
	}

	Value& operator[](const Key& key);        // a new entry goes to the end
	Value& set(const Key& key, Value value);  // keeps the place of an old entry

	bool erase(const Key& key);
	iterator erase(iterator entry);
	void clear();

	size_t size() const { return entries.size(); }
	bool empty() const { return entries.empty(); }
	iterator begin() { return entries.begin(); }
	iterator end() { return entries.end(); }
	const_iterator begin() const { return entries.begin(); }
	const_iterator end() const { return entries.end(); }

	friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.entries == b.entries; }

private:
	std::list<Entry> entries;
	std::unordered_map<Key, iterator> places;
};

// Not inside the class: so a large map can be compiled once for all (extern template class OrderedMap<...>).
template <class Key, class Value> OrderedMap<Key, Value>::OrderedMap(const OrderedMap& other) { *this = other; }
template <class Key, class Value> OrderedMap<Key, Value>::~OrderedMap() = default;

template <class Key, class Value> OrderedMap<Key, Value>& OrderedMap<Key, Value>::operator=(const OrderedMap& other) {
	if (this == &other) return *this;
	clear();
	for (const Entry& entry: other.entries) set(entry.first, entry.second);
	return *this;
}

template <class Key, class Value> Value& OrderedMap<Key, Value>::operator[](const Key& key) {
	if (Value* value = find(key)) return *value;
	entries.emplace_back(key, Value());
	places.emplace(key, std::prev(entries.end()));
	return entries.back().second;
}

template <class Key, class Value> Value& OrderedMap<Key, Value>::set(const Key& key, Value value) {
	return (*this)[key] = std::move(value);
}

template <class Key, class Value> bool OrderedMap<Key, Value>::erase(const Key& key) {
	const auto place = places.find(key);
	if (place == places.end()) return false;
	const iterator entry = place->second;  // the key may be a reference into this very entry
	places.erase(place);
	entries.erase(entry);
	return true;
}

template <class Key, class Value>
typename OrderedMap<Key, Value>::iterator OrderedMap<Key, Value>::erase(iterator entry) {
	places.erase(entry->first);
	return entries.erase(entry);
}

template <class Key, class Value> void OrderedMap<Key, Value>::clear() {
	places.clear();
	entries.clear();
}
