#pragma once
// Questions about content. An unknown id is never an error: it answers with an empty row, no value, no name.
// Quality is 0 (plain) to 3 (best); other numbers count as the nearest of them.
#include "data/items.h"
#include "data/stack_data.h"

namespace DB {
inline const Item& item(std::string_view id) { return ITEMS[id]; }
inline bool has_item(std::string_view id) { return ITEMS.contains(id); }
inline Category category(std::string_view id) { return ITEMS[id].cat; }
std::string category_name(Category category);
std::string item_name(std::string_view id, const StackData& data = {});  // "Grape Wine", "Copper Hoe"
std::string item_desc(std::string_view id);
int stack_limit(std::string_view id);                                                    // most that one slot holds
inline bool is_meal(std::string_view id) { return ITEMS[id].edible.value_or(-1) >= 0; }  // and makes nobody ill
inline std::string_view crop_for_seed(std::string_view id) { return ITEMS[id].crop; }

// What one item is worth, whole, rounded once at the end. A derived good follows its source (`src`).
bool has_quality(std::string_view id);
int64_t sell_price(std::string_view id, int64_t quality = 0, const StackData& data = {});
int64_t energy_of(std::string_view id, int64_t quality = 0, const StackData& data = {});
int64_t health_of(std::string_view id, int64_t quality = 0, const StackData& data = {});
}
