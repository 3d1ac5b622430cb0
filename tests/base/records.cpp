#include "base/record.h"

#include <doctest/doctest.h>

namespace {
struct Crop {
	int64_t age = 0;
	double size = 1.0;
	Extra extra = {};
	void fields(auto& io) { io("a", age), io("s", size, 1.0), io.rest(extra); }
};
struct Seed {
	uint64_t chance = 1;
	uint32_t count = 2;
	float size = 3;
	void fields(auto& io) { io("c", chance), io("n", count), io("s", size); }
};
struct Rock {
	static constexpr std::string_view kind = "rock";
	int hits = 3;
	void fields(auto& io) { io("hp", hits); }
};
struct Tree {
	static constexpr std::string_view kind = "tree";
	std::string wood = "oak";
	void fields(auto& io) { io("w", wood); }
};
struct Field {
	bool wet = false;
	std::optional<Crop> crop;
	OrderedMap<Tile, std::variant<Rock, Tree, UnknownKind>> things;
	std::vector<std::optional<Tree>> slots;
	void fields(auto& io) { io("w", wet), io("c", crop), io("things", things), io("slots", slots); }
};

template <class T> T read(std::string_view text) {
	T record;
	std::optional<Value> value = read_json(text);
	if (value) read_value(*value, record);
	return record;
}
}

TEST_CASE("a record is written as it was read, with its order, its gaps and what it does not know") {
	const std::string text =
		R"({"w":true,"c":{"a":3,"new":[1,2.5,null]},"things":{"9,1":{"t":"tree","w":"pine"},)"
		R"("2,-4":{"t":"ufo","x":{"y":1}},"0,0":{"t":"rock","hp":1}},"slots":[null,{"w":"oak"},null]})";
	std::string expected = text;
	expected.replace(expected.find(R"({"w":"oak"})"), 11, R"({"t":"tree","w":"oak"})");
	CHECK(write_record(read<Field>(text)) == expected);
}

TEST_CASE("values of the wrong kind leave the field as it was") {
	CHECK(read<Crop>(R"({"a":"x","s":[]})").age == 0);
	CHECK(read<Crop>(R"({"a":12.7,"s":2})").age == 12);
	CHECK(read<Crop>(R"({"a":12.7,"s":2})").size == 2.0);
	CHECK(read<Crop>(R"({"a":1e300})").age == 0);
	CHECK(read<Rock>(R"({"hp":5000000000})").hits == 3);
	CHECK(
		read<Field>(R"({"w":1,"c":7,"things":{"1;2":{"t":"rock"},"1,2":5,"1,3":{"hp":1}},"slots":{}})").things.empty());
}

TEST_CASE("numbers keep all their bits, or the field stays as it was") {
	Seed seed;
	seed.chance = 0xFEDCBA9876543210u;
	CHECK(read<Seed>(write_record(seed)).chance == seed.chance);
	const Seed refused = read<Seed>(R"({"n":-1,"s":1e39})");
	CHECK(refused.count == 2);
	CHECK(refused.size == 3);
}

TEST_CASE("text that is no JSON is refused, however deep") {
	for (const char* text: {"", "{", "[1,]", "{\"a\":1}x", "\xff", "nul"}) CHECK_FALSE(read_json(text));
	CHECK(read_json(std::string(64, '[') + std::string(64, ']')));
	CHECK_FALSE(read_json(std::string(65, '[') + std::string(65, ']')));
	CHECK_FALSE(read_json(std::string(1000000, '[')));
}

TEST_CASE("any text can be written and read back") {
	for (const char* text: {"퀸무어 \"☀\" \\ \n\t\x01", "", "a\xF0\x9F\x8C\xBE"})
		CHECK(read_json(write_json(Value(text))) == Value(text));
	CHECK(write_json(Value("a\xff\xc3z")) == "\"a\xEF\xBF\xBD\xEF\xBF\xBDz\"");
}
