#include "entities/story/story.h"

#include "api/animals.h"
#include "base/ground.h"
#include "base/text.h"
#include "data/buildings.h"
#include "data/db.h"
#include "data/l10n.h"
#include "data/letters.h"
#include "data/recipes.h"
#include "data/villagers.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "rules/farm/daily.h"
#include "rules/story/achievements.h"
#include "rules/story/board.h"
#include "rules/story/mail.h"
#include "rules/story/quests.h"
#include "rules/village/friendship.h"
#include "state/inventory.h"

constexpr const char* LAST_MORNING = "story_morning";  // statistic: the day whose letters and quests have come
constexpr const char* WELCOMED = "met_grandma_letter";
constexpr int64_t MINES_OPEN = 5;  // day of the first year
constexpr int64_t THANKS = 150;    // friendship, for what was lost

// ---- what is told

void StoryModule::tell(const News& one) {
	game.ui->notify_text(one.text, one.colour);
	if (one.sound.empty()) return;
	if (night) cheered = true;
	else game.sfx(one.sound, one.volume);
}

// ---- days

void StoryModule::on_new_game() {
	night = true;
	welcome();
}

void StoryModule::welcome() {
	for (const std::string_view first: {"intro_villagers", "first_harvest"}) begin_quest(first);
	game.state->set_flag(WELCOMED);
}

// Before the first map is built: what was lost lies there, and the night's save has it all. So a day that is continued
// has had its morning.
void StoryModule::before_day_start(bool) {
	night = true;
	GameState& state = *game.state;
	if (!state.flag(WELCOMED)) {  // this farm began before there was a story
		welcome();
		Mail::deliver_missed(state);
	}
	int64_t& last = state.stats.counts[LAST_MORNING];
	if (std::exchange(last, state.absolute_day()) != state.absolute_day()) morning();
}

void StoryModule::morning() {
	GameState& state = *game.state;
	if (state.absolute_day() >= MINES_OPEN) state.set_flag("mines_open");
	Mail::deliver(state);
	begin_due_quests();
	Quests::lay_out_again(state);
	Quests::turn_page(state);
	Board::refresh(state);
	check_achievements();
}

void StoryModule::on_day_started(bool) {
	night = false;
	if (std::exchange(cheered, false)) game.sfx("achievement");
	const std::optional<ToolUpgrade>& tool = game.state->tool_upgrade;
	if (tool && tool->ready) tell({L::t("story.on_day_started.1"), News::ACHIEVED});
	const std::optional<Request>& asked = game.state->board;
	if (asked && asked->accepted && asked->days == 1)
		tell({L::f("story.on_day_started.due", asked->title), News::TAKEN});
}

void StoryModule::before_day_end(bool) {
	night = true;
	Board::pass_evening(*game.state);
}

void StoryModule::after_day_end(const Summary& summary) {
	for (const Shipped& sold: summary.shipped) count(Goal::ship, sold.stack.id, sold.stack.n);
	if (!summary.built) return;
	game.ask<Animals>().finish_building(*summary.built);
	for (const std::string_view recipe: FARM_BUILDINGS[summary.built->building].recipes)
		game.learn_recipe(std::string(recipe));
}

// ---- letters

std::optional<Letter> StoryModule::letter(const std::string& id) { return letters::find(id); }
void StoryModule::on_letter_read(const std::string&) { check_achievements(); }

// Up, it turns its broad side to the player; down, it lies along the box.
static void turn_flag(Object& flag, float up) { flag.rotation = {1.5f * (1 - up), 1.2f * up, 0}; }

void StoryModule::enter_map(Ctx& here) {
	lost.reset();
	for (const auto& [tile, object]: here.map.objects)
		if (const Dropped* lying = std::get_if<Dropped>(&object); lying && Quests::awaiting(here.state, lying->s.id))
			lost = tile;
	for (const Building& one: here.def->buildings) {
		if (one.id != "mailbox") continue;
		auto& flag =
			game.entities->add<Shape>("mail flag", ModelCache::building("mailbox_flag"), KitMaterial::shared());
		flag.position = middle(one.tile);
		for (const MeshKit::Mark& mark: ModelCache::building_info("mailbox").marks)
			if (mark.name == "flag_pivot") flag.position += mark.point;
		flag.scale = vec3(1.6f);  // to be seen from the door
		turn_flag(flag, flag_up = game.state->mailbox.empty() ? 0.f : 1.f);
		mail_flag = flag;
	}
}

void StoryModule::frame(float seconds) {
	if (lost) show_lost(seconds);
	if (!mail_flag || !game.state) return;
	const float goal = game.state->mailbox.empty() ? 0 : 1, step = 3 * seconds;
	if (flag_up != goal) turn_flag(*mail_flag, flag_up += std::clamp(goal - flag_up, -step, step));
}

// ---- quests

// Among flowers an axe is only one more speck.
void StoryModule::show_lost(float seconds) {
	if ((glint -= seconds) > 0) return;
	glint = 1.4f;
	if (!game.here || !std::get_if<Dropped>(game.here->map.objects.find(*lost))) return lost.reset();
	game.fx.burst(Burst::gold, middle(*lost, 0.3f), 4, 0.5f);
}

void StoryModule::begin_quest(std::string_view id) {
	GameState& state = *game.state;
	if (!Quests::begin(state, id)) return;
	tell({L::t("story.start_quest.1") + L::t(fmt::format("quests.story.{}.title", id)), News::TAKEN});
	if (Quests::is_met(state, STORY[id])) finish_quest(std::string(id));
}

void StoryModule::begin_due_quests() {
	for (const std::string_view id: Quests::due(*game.state)) begin_quest(id);
}

void StoryModule::count(Goal deed, const std::string& target, int64_t n) {
	for (const std::string& id: Quests::count(*game.state, deed, target, n)) finish_quest(id);
}

void StoryModule::finish_quest(const std::string& id) {
	const StoryQuest* quest = Quests::finish(*game.state, id);
	if (!quest) return;  // the reward of another one has ended it meanwhile
	const std::string money = quest->money > 0 ? fmt::format(" (+{} G)", Text::money_text(quest->money)) : "";
	tell({L::f("story.complete_quest.1", L::t(fmt::format("quests.story.{}.title", id)), money), News::DONE,
		"achievement"});
	for (const Amount& gift: quest->items) game.hand_over({std::string(gift.id), gift.n});
	for (const std::string_view next: quest->next) begin_quest(next);
	begin_due_quests();
	game.refresh_hud();
}

std::vector<JournalEntry> StoryModule::journal_entries() const {
	std::vector<JournalEntry> entries;
	if (!game.state) return entries;
	const GameState& state = *game.state;
	const auto add = [&](const Quest& open) {
		if (!STORY.contains(open.id)) return;
		const StoryQuest& quest = STORY[open.id];
		const std::string key = fmt::format("quests.story.{}", open.id);
		entries.push_back({L::t(key + ".title"), L::t(key + ".desc"),
			quest.count > 1 ? L::f("story.journal_entries.1", open.n, quest.count) : "",
			quest.money > 0 ? Text::money_text(quest.money) + " G" : ""});
	};
	const Quest* const first = Quests::first(state);
	if (first) add(*first);
	for (const Quest& open: state.quests)
		if (&open != first) add(open);
	if (const std::optional<Request>& asked = state.board; asked && asked->accepted)
		entries.push_back(
			{L::t("story.journal_entries.2") + asked->title, asked->desc + L::f("story.journal_entries.3", asked->days),
				L::f("story.journal_entries.1", asked->n, asked->count), Text::money_text(asked->reward) + " G"});
	return entries;
}

// ---- what the player does

void StoryModule::on_item_obtained(const Stack& got) {
	count(Goal::gather, got.id, got.n);
	if (DB::category(got.id) == Category::fish) count(Goal::fish, got.id, got.n);
}

void StoryModule::on_event(Goal deed, const std::string& target, int64_t amount) {
	count(deed, target, amount);
	if (deed == Goal::slay && Board::hunts(*game.state, target)) add_to_request(amount);
	check_achievements();
}

void StoryModule::on_made(bool cooked, const std::string& item) {
	count(cooked ? Goal::cook : Goal::craft, item);
	check_achievements();
}

void StoryModule::on_talked(const std::string& villager) {
	GameState& state = *game.state;
	const auto met = std::count_if(state.npc.begin(), state.npc.end(), [](const auto& one) { return one.second.met; });
	count(Goal::talk_all, "", met);
	count(Goal::talk, villager);
}

void StoryModule::on_reach_floor(int floor) {
	count(Goal::reach_floor, "", floor);
	check_achievements();
}

HandIn StoryModule::try_return_item(const std::string& villager, const Stack& offered) {
	GameState& state = *game.state;
	const StoryQuest* quest = Quests::awaiting(state, offered.id);
	if (!quest) return HandIn::not_wanted;
	if (quest->target != villager) {
		game.ui->toast(L::f("story.try_return_item.1", villager_name(quest->target)), 2.6f);
		return HandIn::wrong;
	}
	if (!Inventory::remove(state.inventory, quest->lost.item)) return HandIn::not_wanted;
	Friendships::add(state, villager, THANKS, Friendships::MOST);
	finish_quest(std::string(quest->id));
	return HandIn::returned;
}

// ---- achievements

void StoryModule::check_achievements() {
	for (const Achievement* one: Achievements::grant(*game.state)) {
		const std::string name = L::t(fmt::format("buildings.achievements.{}.name", one->id));
		tell({L::f("story.check_achievements.1", name), News::ACHIEVED, "achievement", -2});
		if (!one->reward.id.empty()) game.hand_over({std::string(one->reward.id), one->reward.n});
	}
}

// ---- television

std::optional<CookingShow> StoryModule::cooking_show() {
	const std::string_view recipe = recipes::tv_recipe(game.state->absolute_day() / 7);
	const auto row = std::find(TV_SCHEDULE.begin(), TV_SCHEDULE.end(), recipe);
	if (row == TV_SCHEDULE.end()) return {};
	return CookingShow{std::string(recipe), L::t(fmt::format("tv.cooking_show.{}.1", row - TV_SCHEDULE.begin()))};
}
