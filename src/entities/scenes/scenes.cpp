/*
 * Starts a cut-scene when the player arrives on a map or the wedding's day begins, and plays its
 * script as a coroutine. play() goes through the steps: act() carries out one, while part()
 * prepares a stretch of them in the dark and runs its quiet ones before the light comes. What a
 * running scene needs lives in one Playing, to which the pointer now leads as long as it exists;
 * frame() reaches the stage and the wedding through it. What the player gains is gathered on the
 * way and booked by keep() after the last step.
 */
#include "entities/scenes/scenes.h"

#include "api/sounds.h"
#include "api/story.h"
#include "base/ground.h"
#include "data/l10n.h"
#include "data/villagers.h"
#include "entities/scenes/wedding.h"
#include "maps/maps.h"
#include "rules/farm/world_gen.h"
#include "rules/story/staging.h"
#include "state/calendar.h"

constexpr float IN_AND_OUT = 0.3f, BETWEEN = 0.4f;  // seconds of the fades
constexpr float AFTER_EMOTE = 0.6f, SHOWN = 1.4f;
constexpr float HOUSE = 13, COMES_DOWN = 2;  // tiles that show a whole one; seconds from there to the people
constexpr int64_t WARM = 20;                 // an answer that brings so much warms the heart
constexpr Amount FIRST_SEEDS = {"parsnip_seeds", 15};

// Lives in the frame of play(), so that now is cleared however that coroutine ends. The order of
// the fields counts: the wedding is built on the stage and, declared after it, is destroyed before
// it.
struct ScenesModule::Playing {
	ScenesModule& all;
	const Scene& scene;
	const Hold hold;
	std::optional<Troupe> stage;  // from the first darkness to the last
	std::optional<Wedding> wedding;
	Scenes::Gains gains = {};
	size_t at = 0;                     // the next step
	Tile aside = {};                   // so far this part of it has moved: see Staging::room_for
	std::shared_ptr<Sight> elsewhere;  // looked at before the people

	Playing(ScenesModule& module, const Scene& what) : all(module), scene(what), hold(module.game.holds.hold("scene")) {
		all.now = this;
	}
	~Playing() { all.now = nullptr; }
};

// Null as well until the first darkness, since part() makes the stage. Ask again after each
// co_await instead of keeping the pointer.
Troupe* ScenesModule::stage() const { return now && now->stage ? &*now->stage : nullptr; }

void ScenesModule::frame(float seconds) {
	if (Troupe* const there = stage()) there->frame(seconds);
	if (now && now->wedding) now->wedding->frame(seconds);
}

// ---- when
void ScenesModule::on_map_entered(const std::string& map_id) {
	// During a scene an arrival neither begins another nor is noted as a visit. The warp home
	// after the wedding counts as during: its Playing still exists then.
	if (now || Maps::in_mines(map_id)) return;
	if (const Scene* const scene = Scenes::next(*game.state, map_id)) game.start(play(*scene));
	else Scenes::visit(*game.state, map_id);
}

void ScenesModule::before_day_start(bool) {
	dawn.reset();
	const GameState& state = *game.state;
	// keep() takes the flag away after the ceremony, so that a later morning does not go dark
	// again.
	if (state.flag("wedding_day") && !state.spouse.empty() && !Scenes::has_played(state, "wedding")) dawn.emplace(game);
}

void ScenesModule::on_day_started(bool) {
	if (dawn && !now) game.start(go_to_the_wedding());
	if (!now && !dawn) give_missed_seeds();
}

Task<> ScenesModule::go_to_the_wedding() {
	co_await next_frame();  // the night, which has called this, ends first
	const auto town = Maps::get_def("town", WorldGen::map_ctx(*game.state));
	const std::optional<Tile> square = Maps::anchor(*town, "town_square");
	co_await game.warp_to("town", square ? *square + Tile{1, 2} : Tile{-1, -1}, {0, -1}, true);
	// If a scene has begun by now, its first part() lets go of the dawn. If none has, it must
	// happen here, or the holds would stay and the screen with them dark.
	if (!now && dawn) {
		dawn.reset();
		co_await game.ui->fade_in(IN_AND_OUT);
	}
}

// Who has slept through the first day gets his seeds all the same.
void ScenesModule::give_missed_seeds() {
	// Just on this one day: the counter must be exactly 2, so a later morning makes up for
	// nothing.
	if (game.state->days_played != 2 || Scenes::has_played(*game.state, "intro")) return;
	Scenes::finish(*game.state, *find_scene("intro"), {});
	game.hand_over({std::string(FIRST_SEEDS.id), FIRST_SEEDS.n});
}

// ---- from the first fade to the last
Task<> ScenesModule::play(const Scene& scene) {
	Playing playing(*this, scene);
	game.ui->show_banner("");  // the place's name would lie on their heads
	co_await part(playing, IN_AND_OUT);
	while (playing.at < scene.script.size()) {
		// The index moves on before the step runs, because part() starts from it: for a fade at 4
		// it finds 5, runs the quiet steps 5 and 6 in the dark, and this loop goes on with 7.
		const SceneStep& step = scene.script[playing.at++];
		stepped.emit(&step);
		if (step.what == SceneStep::fade) co_await part(playing, BETWEEN);
		else co_await act(playing, step);
	}
	keep(playing);
	co_await game.ui->fade_out(IN_AND_OUT);
	// The camera's time is set to zero and a frame passes while all is dark, before the stage
	// goes. The wedding must go first, as it works on that stage.
	playing.stage->jump();
	co_await next_frame();
	playing.wedding.reset();
	playing.stage.reset();
	// The rest is for scenes that end on the map where they were played.
	if (scene.id == "wedding") co_return co_await game.warp_to("farmhouse", {-1, -1});
	const Tile from = game.player.tile();
	// A script may have put the player where nobody can stand, since put() does not ask whether a
	// tile is free. Without a free place he stays on his tile.
	game.player.position = middle(game.free_place(from, &game.player).value_or(from));
	// Only if nothing is on, so a piece that is still playing is not cut off.
	if (game.ask<Music>().current().empty()) game.play_music();
	co_await next_frame();
	co_await game.ui->fade_in(IN_AND_OUT);
}

// Places, turns and poses. What moves is to be seen.
static bool is_quiet(const SceneStep& step) {
	using enum SceneStep::Do;
	return step.what == put || step.what == face || step.what == prop || step.what == music ||
		   (step.what == anim && from_text<HumanLoop>(step.id));
}

// One that has grown there: its crown hides who stands up to three rows behind.
static bool behind_a_tree(const MapState& map, Tile tile) {
	for (int row = 1; row <= 3; ++row)
		for (int col = -1; col <= 1; ++col) {
			// Larger rows are nearer to the eye. Who stands at {10, 5} is hidden by a tree in
			// columns 9 to 11 of rows 6 to 8.
			const MapObject* const thing = map.objects.find(tile + Tile{col, row});
			if (thing && (std::get_if<Tree>(thing) || std::get_if<FruitTree>(thing))) return true;
		}
	return false;
}

Tile ScenesModule::place_of(const Playing& playing, const SceneStep& step) const {
	// The script knows nothing of the shift, so it is taken off the player's tile first and added
	// to the result. Shifted by {3, 0}, a step that means {12, 5} leads to {15, 5}.
	return Staging::place_of(*game.here->def, step, game.player.tile() - playing.aside) + playing.aside;
}

// Who and what stands there from the beginning of a part is there when the light comes.
Task<> ScenesModule::part(Playing& playing, float dark) {
	co_await game.ui->fade_out(dark);
	// Made once, in the first darkness; later parts go on with the same people, whose places count
	// for the ground below.
	if (!playing.stage) playing.stage.emplace(game);
	const MapDef& def = *game.here->def;
	const auto free = [&](Tile tile) { return game.walkable(tile) && !def.door_at(tile) && !Maps::way_out(def, tile); };
	const Staging::Ground ground = Staging::ground_of(def, playing.scene, playing.at, playing.stage->places());
	const auto in_sight = [&](Tile tile) { return free(tile) && !behind_a_tree(game.here->map, tile); };
	// Two tries: first a shift that keeps people out from behind trees, then one where they can
	// merely stand. If both fail, the scene plays unshifted, where it was written.
	const std::optional<Tile> best = Staging::room_for(def, ground, in_sight);
	playing.aside = best ? *best : Staging::room_for(def, ground, free).value_or(Tile());
	playing.stage->keep_clear(ground, playing.aside);
	if (playing.scene.id == "wedding" && !playing.wedding)
		playing.wedding.emplace(
			game, *playing.stage, Maps::anchor(def, "town_square").value_or(Tile()) + playing.aside);
	const std::vector<SceneStep>& script = playing.scene.script;
	// Ends at the first step that is to be seen, even if quiet ones follow: of put, say, put the
	// second put happens in the light.
	for (; playing.at < script.size() && is_quiet(script[playing.at]); ++playing.at) {
		stepped.emit(&script[playing.at]);
		co_await act(playing, script[playing.at]);
	}
	playing.stage->settle();
	playing.stage->jump();
	// The light must come up over that place already, not over the people; look() then takes this
	// view instead of making one.
	if (playing.at < script.size() && script[playing.at].what == SceneStep::look)
		playing.elsewhere = view_of(place_of(playing, script[playing.at]));
	co_await next_frame();
	// Not earlier, or the night's darkness would lift over an unfinished stage; not later, or its
	// hold would outlast the fade.
	dawn.reset();
	co_await game.ui->fade_in(dark);
	// Only now may the camera take its time: before, its way would have been seen as the light
	// came.
	playing.stage->glide();
}

// All in one moment: who closes the window before it has missed nothing.
void ScenesModule::keep(const Playing& playing) {
	// Gets the gains as a whole; the recipes and gifts among them are handed out below as well,
	// through the game.
	Scenes::finish(*game.state, playing.scene, playing.gains);
	if (playing.scene.id == "wedding") game.state->set_flag("wedding_day", false);
	for (const std::string& recipe: playing.gains.recipes) game.learn_recipe(recipe);
	for (const Stack& gift: playing.gains.gifts) game.hand_over(gift);
	if (!playing.scene.npc.empty()) game.ask<Story>().on_talked(playing.scene.npc);
	game.refresh_hud();
}

// ---- the steps
Task<> ScenesModule::act(Playing& playing, const SceneStep& step) {
	Troupe& stage = *playing.stage;
	std::vector<std::string> who;
	for (const std::string& each: step.who) who.push_back(person(each));
	const std::string one = who.empty() ? std::string() : who[0];
	const Tile place = place_of(playing, step);
	Scenes::Gains& gains = playing.gains;
	switch (step.what) {
	case SceneStep::put: co_return stage.put(one, place, step.side);
	case SceneStep::walk: co_return co_await stage.walk(who, place);
	case SceneStep::face: co_return stage.face(one, step.side);
	case SceneStep::say:
	case SceneStep::narrate: co_return co_await say(one, words(step.text));
	case SceneStep::choice: co_return co_await ask(playing, step);
	case SceneStep::emote:
		// An emote whose name is unknown becomes dots.
		stage.emote(one, from_text<Emote>(step.id).value_or(Emote::dots));
		co_return co_await seconds(AFTER_EMOTE);
	case SceneStep::anim: co_return co_await stage.act(one, step.id);
	case SceneStep::prop: co_return co_await stage.pass(step.id, one, place);
	case SceneStep::fly: co_return co_await stage.fly(step.id, one, place);
	case SceneStep::burst: co_return co_await stage.burst(step.id, one, place);
	case SceneStep::away: co_return stage.take_away(step.id);
	case SceneStep::turn: co_return stage.turn_over(step.id);
	case SceneStep::look: co_return co_await look(playing, place, step.n);
	case SceneStep::wait: co_return co_await seconds(step.n);
	case SceneStep::music:
		if (step.id == "none") co_return game.ask<Music>().stop(1);
		co_return game.ask<Music>().play(step.id, 1);
	case SceneStep::sound:
		if (playing.wedding && step.id == "bell") playing.wedding->ring();
		co_return game.sfx(step.id);
	case SceneStep::give:
		// The item is merely held up here; keep() hands it over.
		gains.gifts.push_back({step.id, int64_t(step.n)});
		game.player.show_item(step.id, SHOWN);
		co_return co_await seconds(SHOWN);
	case SceneStep::befriend: co_return void(gains.points.emplace_back(one, int64_t(step.n)));
	case SceneStep::flag: co_return gains.flags.push_back(step.id);
	case SceneStep::recipe: co_return gains.recipes.push_back(step.id);
	case SceneStep::picture:
		if (playing.wedding) playing.wedding->celebrate();
		co_return;
	// Nothing to do: play() passes a fade to part() itself, and after an end its loop simply runs
	// out of steps or goes on.
	case SceneStep::fade:
	case SceneStep::end: co_return;
	}
}

std::shared_ptr<Sight> ScenesModule::view_of(Tile place) const {
	return game.look_at({.places = {place}, .tiles = HOUSE, .seconds = 0, .beyond = true});
}

Task<> ScenesModule::look(Playing& playing, Tile place, double for_seconds) {
	if (!playing.elsewhere) playing.elsewhere = view_of(place);
	// This is for the way back: the view is given up after the wait, and the camera then needs
	// that long to reach the people. A look of 3 seconds thus holds up the script for 5.
	playing.elsewhere->seconds = COMES_DOWN;
	co_await seconds(for_seconds);
	playing.elsewhere.reset();
	co_await seconds(COMES_DOWN);
}

Task<> ScenesModule::ask(Playing& playing, const SceneStep& step) {
	const std::string who = person(step.who[0]);
	const std::vector<size_t> order = Scenes::order_of_answers(playing.scene.id, step.answers.size());
	std::vector<std::string> buttons;
	// Buttons stand in the mixed order, so the pressed one must be led back through it: with the
	// order 2, 0, 1 the first button is answer 2.
	for (const size_t each: order) buttons.push_back(words(step.answers[each].text));
	playing.stage->speaks(who);
	const int pressed = co_await game.ui->ask(words(step.text), std::move(buttons), speaker(who));
	// No valid button: neither points nor a reply, and the script goes on.
	if (pressed < 0 || size_t(pressed) >= order.size()) co_return;
	const SceneStep::Answer& answer = step.answers[order[size_t(pressed)]];
	playing.gains.points.emplace_back(who, answer.points);
	if (!answer.reply.empty()) co_await say(who, words(answer.reply));
	// Whether he is on stage must be asked first, since emote() would make a body for him beside
	// the player.
	if (answer.points >= WARM && playing.stage->place(who)) playing.stage->emote(who, Emote::heart);
}

// Takes its strings by value, because it goes on after the caller's temporaries may be gone.
Task<> ScenesModule::say(std::string who, std::string text) {
	if (Troupe* const there = stage()) {
		there->speaks(who);
		// rig() would bring him on stage, so a voice from elsewhere gets no face.
		if (there->place(who)) there->rig(who).feel(face_of(text), 2.5f);
	}
	co_await game.ui->say(std::move(text), speaker(who));
	if (Troupe* const there = stage()) there->falls_silent();
}

// ---- words
Speaker ScenesModule::speaker(const std::string& who) {
	// Others, the player among them unless he is listed there, speak without name and portrait.
	if (!VILLAGERS.contains(who)) return {};
	return {villager_name(who), VILLAGERS[who].look.whole()};
}

std::string ScenesModule::person(const std::string& who) const { return who == "{spouse}" ? game.state->spouse : who; }

std::string ScenesModule::words(const std::string& key) const {
	const GameState& state = *game.state;
	// With the spouse dusik, the key "vow" is first looked up as "vow.dusik"; the plain key serves
	// if there is no such text.
	const std::string own = key + "." + state.spouse;  // each spouse has words of his own
	const std::string spouse = state.spouse.empty() ? "" : villager_name(state.spouse);
	return L::fill(L::t(!state.spouse.empty() && L::has(own) ? own : key),
		{{"name", state.profile.name}, {"farm", state.profile.farm}, {"pet", state.pet.name}, {"spouse", spouse},
			{"season", Calendar::season_name(state.season)}});
}
