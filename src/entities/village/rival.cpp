#include "entities/village/rival.h"

#include "base/ground.h"
#include "data/l10n.h"
#include "maps/maps.h"
#include "rules/farm/contest.h"

#include <cmath>

constexpr float NOTICES = 3;  // tiles

static Look look() {
	Look look;
	look.skin = "e6bf9a";
	look.hair = "201a17";
	look.hair_style = HairStyle::spiky;
	look.shirt = "36506e";
	look.pants = "2c2c33";
	look.hat = Hat::cap;
	look.height = 1.03;
	look.build = 0.95;
	return look;
}

void RivalModule::refresh() {
	const bool here = game.here && game.here->map_id == "town" && Rival::in_town(*game.state);
	if (here && !body) appear();
	else if (!here && body) body->remove();
}

void RivalModule::appear() {
	const MapDef& town = *game.here->def;
	const Tile stop = Maps::anchor(town, "bus_stop").value_or(Tile{3, 22});
	const Tile beside = stop + Tile{1, -1}, tile = Maps::base_solid(town, beside) ? stop : beside;
	body = game.entities->add<CharacterRig>(look());
	body->name = "Rival";
	body->wear(outfit_for(town, game.state->season));
	body->position = middle(tile);
	body->rotation.y = PI / 2;
	motion = body->add<HumanMotion>(*body);
	motion->set_tool(Grip::empty);
}

void RivalModule::frame(float seconds) {
	if (!body) return;
	const vec2 away = game.player.ground() - vec2(body->position.x, body->position.z);
	if (glm::length(away) < NOTICES)
		body->rotation.y +=
			std::remainder(yaw_of(away) - body->rotation.y, 2 * PI) * (1 - std::pow(0.9f, 60 * seconds));
	motion->advance(seconds);
}

bool RivalModule::near(Tile tile) const {
	if (!body) return false;
	const vec2 place(body->position.x, body->position.z);
	return glm::distance(place, middle_on_map(tile)) < 1.3f && glm::distance(place, game.player.ground()) < 2.4f;
}

std::string RivalModule::hint_at(Tile tile) const {
	return near(tile) ? L::f("npc_manager.hint_at.2", L::t("rival.name")) : std::string();
}

bool RivalModule::interact_at(Tile tile) {
	if (!near(tile)) return false;
	if (!talking) game.start(talk());
	return true;
}

Task<> RivalModule::talk() {
	const Hold busy = talking.hold("talk");
	const std::string words = L::t(Rival::greet(*game.state));
	const Profile& farmer = game.state->profile;
	co_await game.ui->say(L::fill(words, {{"name", farmer.name}, {"farm", farmer.farm}}), {L::t("rival.name"), look()});
	co_await real_seconds(0.5);  // one press too many is no new talk
}
