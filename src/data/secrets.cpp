/*
 * Keeps the villagers' secrets as constant data, one row per villager; places is derived from the
 * rows, and both go into SECRETS for other code to read.
 */
#include "data/secrets.h"

namespace {
using enum Weather;

// Fields must follow the order in which Secret declares them, or the row won't compile. The kongi
// row sets no weekday: any rainy or stormy day will do, from 1100 until just before 1300.
constexpr Secret rows[] = {
	{.id = "dubong", .gift = true, .kinds = {Category::flower}, .weekday = Weekday::sun, .hours = {1000, 1130}},
	{.id = "kongi", .weather = {rain, storm}, .hours = {1100, 1300}},
	{.id = "manseok", .gift = true, .kinds = {Category::vegetable, Category::fruit}, .quality = 3},
	{.id = "narae", .gift = true, .items = {"sunflower"}, .hours = {1700, 2000}},
	{.id = "cheolmin", .gift = true, .hearts = 3, .kinds = {Category::geode}, .reward = {"star_shards", 1}},
	{.id = "dasom", .weekday = Weekday::tue, .hours = {1900, 2130}},
	{.id = "taeo", .weather = {rain, storm}, .hours = {1600, 1800}},
	{.id = "gichun", .gift = true, .items = {"coral"}},
	{.id = "dusik", .gift = true, .kinds = {Category::cooking}, .hours = {2200, 2400}},
	{.id = "gyeoul", .weather = {snow}, .hours = {1900, 2300}},
	{.id = "sunrye", .gift = true, .items = {"hay"}, .hours = {600, 800}},
	{.id = "soi", .weather = {storm}},
	{.id = "jihoo", .weekday = Weekday::wed, .hours = {900, 1700}, .not_on = "clinic"},
	{.id = "sea", .weather = {sun, wind}, .hours = {2000, 2230}},
	{.id = "gangsan", .gift = true, .kinds = {Category::cooking}, .weather = {rain, storm}},
	{.id = "yurang", .gift = true, .items = {"wild_plum"}},
	{.id = "mir", .weekday = Weekday::sun, .hours = {1900, 2200}},
};
constexpr auto places = places_of(rows);
}

// constinit insists on compile-time setup, so even code running before main can read the table.
constinit const Table<Secret> SECRETS(rows, places);
