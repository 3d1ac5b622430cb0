#include "data/villagers.h"

namespace {
using enum Season;

constexpr Villager rows[] = {
	{"dubong", {fall, 21}},
	{"kongi", {spring, 4}},
	{"manseok", {summer, 2}},
	{"narae", {spring, 18}, true, true},
	{"cheolmin", {winter, 3}},
	{"dasom", {spring, 21}},
	{"taeo", {summer, 19}, true, true},
	{"gichun", {summer, 7}},
	{"dusik", {fall, 9}},
	{"gyeoul", {winter, 18}, true, true},
	{"sunrye", {fall, 2}},
	{"soi", {spring, 27}, true, true},
	{"jihoo", {summer, 24}, true, true},
	{"sea", {winter, 11}, true, true},
	{"gangsan", {spring, 9}, true, true},
	{"yurang", {fall, 12}, true, true},
	{"mir", {winter, 22}},
	{"captain", {fall, 25}, false},
};

constexpr auto places = places_of(rows);
}

constinit const Table<Villager> VILLAGERS(rows, places);
