// What each Face is made of.
#include "world/people/figure.h"
#include "world/people/heads.h"
#include "world/people/wardrobe.h"

#include <cmath>

namespace {
enum class Mouth : uint8_t { closed, open, round };
struct Half {
	float brow, slant;  // tiles up; radians by which its outer end is higher
	float lid = 0;      // how much of the eye it covers from above; 1: it laughs
};
struct Features {
	Mouth mouth;
	vec2 size;
	Half own, other;                  // his side, see CharacterRig::own_side
	float cheeks = 0;                 // how far they push the lower lids up, 0 to 1
	float crooked = 0, sideways = 0;  // radians by which the mouth's own corner is higher, and tiles
	bool tears = false;
};

// From above, level brows look cross and small lips sulky.
constexpr Features FACES[] = {
	/* calm */ {Mouth::closed, {1.3f, 1.4f}, {0.006f, -0.2f}, {0.006f, -0.2f}},
	/* glad */ {Mouth::open, {0.95f, 0.85f}, {0.016f, -0.24f}, {0.01f, -0.24f}, 0.25f},
	/* content */ {Mouth::closed, {1.4f, 1.6f}, {0.014f, -0.24f, 1}, {0.014f, -0.24f, 1}},
	/* laugh */ {Mouth::open, {1.15f, 1.3f}, {0.022f, -0.3f}, {0.012f, -0.26f}, 0.9f},
	/* amazed */ {Mouth::round, {1.1f, 1.15f}, {0.028f, -0.3f}, {0.024f, -0.24f}},
	/* fierce */ {Mouth::open, {0.8f, -0.85f}, {0, 0.36f}, {0, 0.36f}},  // a shout is a laugh upside down
	/* soft */ {Mouth::closed, {1.6f, 2.1f}, {0.014f, -0.34f}, {0.01f, -0.34f}, 0.6f},
	/* smirk */ {Mouth::closed, {1.5f, 1.8f}, {0.024f, -0.3f}, {-0.004f, 0.02f, 0.34f}, 0.35f, 0.3f, 0.016f},
	/* wink */ {Mouth::open, {0.9f, 0.95f}, {-0.002f, -0.08f, 1}, {0.018f, -0.34f}, 0.5f, 0.2f, 0.012f},
	/* doubt */ {Mouth::closed, {1.35f, -0.45f}, {0.026f, -0.34f, 0.26f}, {-0.004f, 0.06f, 0.38f}, 0, 0.16f, -0.02f},
	/* moved */ {Mouth::open, {1.1f, 1.2f}, {0.028f, -0.34f}, {0.022f, -0.3f}, 0.9f, 0, 0, true},
	/* worried */ {Mouth::closed, {1.05f, -1.5f}, {0.012f, -0.56f}, {0.008f, -0.5f}},
	/* cross */ {Mouth::closed, {1.15f, -1.5f}, {-0.014f, 0.34f, 0.3f}, {-0.014f, 0.34f, 0.3f}},
};
static_assert(std::size(FACES) == count_of<Face>());
}

Face face_of(std::string_view words) {
	if (words.size() < 2 || words[0] != '$') return Face::calm;
	switch (words[1]) {
	case 'h': return Face::laugh;
	case 'l': return Face::soft;
	case 'u': return Face::amazed;
	case 's': return Face::worried;
	case 'a': return Face::cross;
	default: return Face::calm;
	}
}

void CharacterRig::feel(Face face, float seconds) {
	if (face != Face::calm) {
		felt = face;
		feels = seconds;
	}
}

// Around the middle of the head, so that they stay on its face.
void CharacterRig::glance(vec2 way) {
	constexpr vec3 MIDDLE{0, -0.06f, -0.213f};
	const vec2 turn = glm::clamp(way, vec2(-1), vec2(1)) * vec2(0.045f, 0.035f);
	for (const Joint each: {Joint::left_iris, Joint::right_iris}) {
		Object& iris = joint(each);
		iris.rotation = {-turn.y, turn.x, 0};
		iris.position = MIDDLE - yawed(turn.x) * pitched(-turn.y) * MIDDLE;
	}
}

// A face is round: what grows wider goes back with it.
static vec3 grown(vec2 size) { return {std::abs(size.x), std::abs(size.y), std::max(size.x * size.x, 0.85f)}; }

void CharacterRig::show(Face face) {
	const Features& told = FACES[size_t(face)];
	const bool shuts = face == Face::laugh && person_of(look).shuts;
	for (const int right: {0, 1}) {
		const float s = right ? 1 : -1;
		const Half& half = s == float(own_side) ? told.own : told.other;
		const bool laughs = shuts || half.lid >= 1, lowered = !laughs && half.lid > 0;
		joint(Joint::left_eye, right).visible = joint(Joint::left_iris, right).visible = !laughs;
		joint(Joint::left_smile, right).visible = laughs;
		Object &lid = joint(Joint::left_lid, right), &brow = joint(Joint::left_brow, right);
		lid.visible = lowered;
		if (lowered) {
			lid.position.y = LID_AT.y + 0.043f - 0.11f * half.lid;
			lid.rotation.z = 0.5f * half.slant * s;
		}
		const vec3 frown = half.slant > 0.2f ? vec3(-0.012f, 0.012f, 0.014f) : vec3(0);  // clear of hair
		const float up = face == Face::calm && worn.squints ? -0.008f : half.brow;
		brow.position =
			Heads::place(head, Joint(int(Joint::left_brow) + right)) + (vec3(0, up, 0) + frown) * vec3(s, 1, 1);
		brow.rotation.z = half.slant * s;
		brow.scale = vec3(face == Face::fierce ? 1.3f : 1);
	}
	joint(Joint::cheeks).visible = told.cheeks > 0 && !shuts;
	joint(Joint::cheeks).position.y = 0.016f * (told.cheeks - 1);
	joint(Joint::tears).visible = told.tears;
	for (const auto& [part, kind]: {std::pair(Joint::mouth, Mouth::closed), std::pair(Joint::laughs, Mouth::open),
			 std::pair(Joint::gapes, Mouth::round)}) {
		Object& mouth = joint(part);
		mouth.visible = told.mouth == kind;
		if (!mouth.visible) continue;
		mouth.scale = grown(told.size * vec2(kind == Mouth::open ? smile : 1, 1));
		mouth.rotation.z = told.crooked * float(own_side) + (told.size.y < 0 ? PI : 0.f);
		mouth.position = Heads::place(head, part) + vec3(told.sideways * float(own_side), 0, 0);
	}
}
