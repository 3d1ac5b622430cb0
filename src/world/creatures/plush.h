#pragma once
// The coat of a creature: one skin over all its lumps, which bends at the joints, and what is painted on it. A lump goes
// along with the joint that was named last.
//
//   Plush plush(rig, fur);
//   rig.joint("Body", {0, 0, 0}, "");
//   plush.add({0, 0.42f, 0.1f}, {0.17f, 0.19f, 0.17f});         // the chest
//   rig.grown_joint("Head", {0, 0.54f, 0.2f});
//   plush.both({0.08f, 0.63f, 0.33f}, vec3(0.07f));             // cheeks; the right one is told
//   plush.paint({0, 0.6f, 0.47f}, {0.1f, 0.08f, 0.12f}, light); // a pale muzzle
//   plush.grow();                                               // what follows lies on it
//   plush.line({{0, 0.6f, 0.6f}, {0.05f, 0.58f, 0.55f}}, 0.008f, "5a3a30");
//   plush.eyes({0.086f, 0.7f, 0.42f}, {0.034f, 0.041f});
#include "models/cues.h"
#include "world/creatures/lumps.h"
#include "world/creatures/rig.h"

// What grows on it (pelt.glsl).
enum class Pelt : uint8_t {
	skin = Cue::HIDE,
	fur = Cue::FUR,
	wool = Cue::WOOL,
	dapples = Cue::DAPPLES,
	patches = Cue::PATCHES,
	sleek = Cue::SLEEK,
};

class Plush {
public:
	Plush(Rig&, Colour);

	float melt = 0.05f;   // how far around its seam the next lump is rounded
	float grain = 1;      // how coarse its skin is beside a dog's: below 1 for what is small, above for large ones
	float bend = 0.06f;   // how far around a joint it goes along with both sides
	bool sunned = false;  // darker on the back and paler below

	void add(vec3 at, vec3 radii, const mat3& turn = mat3(1));
	void both(vec3 at, vec3 radii, const mat3& turn = mat3(1));
	void limb(vec3 from, vec3 to, float thick, float end);
	void limbs(vec3 from, vec3 to, float thick, float end);  // on both sides
	// Along a curve that leaves its first point toward the second and comes to the last from the third.
	void tail(const vec3 (&curve)[4], float thick, float middle, float end);

	// All within is of that colour, the last one counts. "soft": how wide its border is.
	void paint(vec3 at, vec3 radii, Colour, float soft = 0.02f, const mat3& turn = mat3(1));
	void paint_both(vec3 at, vec3 radii, Colour, float soft = 0.02f, const mat3& turn = mat3(1));

	void blush(vec3 cheek, float size, Colour = Rig::BLUSH);  // on both sides

	void grow(Pelt = Pelt::sleek);
	// For pieces of the kit that have the same fur.
	static Colour fur(Colour colour, Pelt pelt = Pelt::sleek) { return colour.faded(Cue::opacity(int(pelt))); }

	// ---- what lies on it. Points need not be exact: the skin next to them is meant.
	vec3 on(vec3 from, vec3 way) const { return lumps.on(from, way); }
	vec3 normal(vec3 at) const { return glm::normalize(lumps.slope(at)); }
	void line(std::initializer_list<vec3> path, float width, Colour);    // thin at its ends
	void stripe(std::initializer_list<vec3> path, float width, Colour);  // of fur, from side to side
	void spots(vec3 at, vec2 size, Colour);  // bare and oval, on both sides: nostrils, round cheeks
	// Thin ones that stand off to both sides, flat across their second axis, which points to where the inside is.
	void ears(vec3 at, vec3 radii, const mat3& turn, Colour inside);
	// Both, set into the head on a joint of their own. Below each lies a closed one: it is seen when that joint is flat.
	void eyes(vec3 at, vec2 size, Colour iris = Rig::EYE, Colour glow = "6a4630", Colour lid = "3a2a24");
	// A ribbon around something, across the second axis. Returns where it is in front.
	vec3 band(vec3 around, const mat3& turn, float width, Colour);

private:
	struct Paint {
		Lump where;
		Colour colour;
		float soft;
	};
	struct Point {
		vec3 at, normal;
	};
	struct Oval;
	struct Exactness {
		float cell, error;  // of the skin
		float lift;         // how far above it things lie, so that a plainer one never covers them
	};
	Exactness exactness() const;
	Oval oval(vec3 at, vec2 size) const;
	void lay(const Oval&, vec2 off, vec2 part, Colour, int layer);
	void eye(vec3 at, vec2 size, Colour iris, Colour glow, Colour lid);
	uint8_t place_of(vec3 point) const;
	Colour shaded(Colour, vec3 point, vec3 normal) const;
	Colour colour_at(vec3 point, vec3 normal) const;
	void corner(const Point&, Colour, uint8_t kind, uint8_t place);
	void triangle(const Point&, const Point&, const Point&, Colour);
	bool draws() const;

	Rig& rig;
	Colour base;
	Lumps lumps;
	std::vector<Paint> paints;
	float furry = 1;     // the opacity that tells the shader what grows here
	bool rigid = false;  // what is drawn goes along with one joint alone
};
