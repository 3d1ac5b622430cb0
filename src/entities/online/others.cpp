#include "entities/online/others.h"

#include "api/game.h"
#include "data/l10n.h"
#include "world/people/life.h"

#include <cmath>

namespace {
constexpr float ARRIVAL = 0.3f;  // seconds to the place that was told last: a little more than from one to the next
constexpr float TURN = 10;       // how quickly they turn, for a step of exponential easing
constexpr float TOO_FAR = 12;    // tiles: nobody has walked there

constexpr float CLEAR_OF_NAME = 0.65f;

float over_head(const CharacterRig& body) { return 2.3f + 2 * std::max(0.f, float(body.look.height) - 1); }
vec2 ground(const Match::Place& place) { return {float(place.x), float(place.z)}; }
}

void Others::emote(const std::string& id, Emote kind) const {
	const auto found = shown.find(id);
	if (found == shown.end() || !found->second.body) return;
	CharacterRig& body = *found->second.body;
	game.fx.emote(body, kind, over_head(body) + CLEAR_OF_NAME);
}

void Others::clear() {
	if (all) all->remove();
	shown.clear();
	coming.clear();
}

bool Others::is_here(const Match::Other& one) const {
	return game.here && Match::is_public(one.place.map) && one.place.map == game.here->map_id && one.place.x >= 0 &&
		   one.place.z >= 0 && one.place.x < game.here->def->width && one.place.z < game.here->def->height;
}

// Who is shown stays; the others wait for a place.
void Others::hear(std::vector<Match::Other> now) {
	std::erase_if(now, [this](const auto& one) { return !is_here(one); });
	const auto told = [&](const std::string& id) {
		return std::any_of(now.begin(), now.end(), [&](const auto& one) { return one.id == id; });
	};
	std::erase_if(shown, [&](const auto& entry) {
		const bool gone = !entry.second.body || !told(entry.first);
		if (gone && entry.second.body) entry.second.body->remove();
		return gone;
	});
	for (const Match::Other& one: now)
		if (const auto found = shown.find(one.id); found != shown.end()) {
			found->second.body->change_hat(one.look);
			send_to(found->second, one.place);
		}
	std::erase_if(now, [this](const auto& one) { return shown.count(one.id); });
	coming = std::move(now);
}

void Others::appear(const Match::Other& one) {
	if (shown.count(one.id)) return;  // told twice
	if (!all) all = game.entities->add<Object>("Others");
	CharacterRig& body = all->add<CharacterRig>(one.look);
	body.wear(game.player.character().outfit());
	body.position = {one.place.x, 0, one.place.z};
	body.rotation.y = float(one.place.heading);
	HumanMotion& motion = body.add<HumanMotion>(body);
	motion.set_tool(Grip::empty);
	TextSign& name =
		body.add<TextSign>("Name", one.name.empty() ? Wording(L::k("common.farmer")) : Wording::plain(one.name),
			TextStyle{.size = 30, .font = {Weight::bold}, .across = 0.5f}, Ink{"fff6de", "3b2a1a", 4.5f});
	name.position.y = over_head(body);
	name.unit = 0.009f;
	name.faces_camera = name.over_all = true;
	shown[one.id] = {body, motion, ground(one.place), 0, float(one.place.heading)};
}

void Others::send_to(Walker& one, const Match::Place& place) const {
	one.heading = float(place.heading);
	const vec2 target = ground(place);
	if (target == one.target) return;  // or the last steps would take for ever
	const float far = glm::distance(target, vec2(one.body->position.x, one.body->position.z));
	one.target = target;
	one.speed = far / ARRIVAL;
	if (far > TOO_FAR) one.body->position = {target.x, 0, target.y};
}

void Others::walk(Walker& one, float seconds) const {
	vec3& at = one.body->position;
	const vec2 way = one.target - vec2(at.x, at.z);
	const float far = glm::length(way), step = std::min(far, one.speed * seconds);
	if (far > 0) at += vec3(way.x, 0, way.y) * (step / far);
	follow(at.y, game.footing({at.x, at.z}), 8, seconds);  // as the player himself
	float& yaw = one.body->rotation.y;
	yaw += std::remainder(one.heading - yaw, 2 * PI) * std::min(1.f, TURN * seconds);
	one.motion->set_locomotion(std::min(1.f, step / std::max(seconds, 0.001f) / Player::BASE_SPEED));
	one.motion->advance(seconds);
}

void Others::frame(float seconds) {
	if (!game.here || !game.entities) return;  // at night
	if (!coming.empty() && shown.size() < MOST) {
		appear(coming.front());
		coming.erase(coming.begin());
	}
	for (auto& [id, one]: shown)
		if (one.body) walk(one, seconds);
}
