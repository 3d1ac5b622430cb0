// assets/meadow-turf-v10.png: a lawn seen from above, that can be laid side by side in all directions.
//   tools/shot turf size=512x512 assets/meadow-turf-v10.png
#include "shot.h"

#include "base/rng.h"
#include "models/leafage.h"

#include <cmath>

namespace {
class Lawn {
public:
	explicit Lawn(int side) : picture({side, side}), unit(float(side) / 512) {
		for (size_t i = 0; i < picture.pixels.size(); i += 4) {
			picture.pixels[i] = 40;
			picture.pixels[i + 1] = 128;
			picture.pixels[i + 3] = 255;
		}
	}

	// A blade from its root to its tip, darker below, over whatever was there.
	void blade(vec2 root, vec2 way, float width, float light, float warmth) {
		const float length = glm::length(way);
		for (float along = 0; along < length; along += 0.5f) {
			const float t = along / length, half = width * (1 - t) * 0.5f + 0.4f * unit;
			const vec2 at = root + way * t + vec2(0.25f * t * t * way.y, 0);
			for (int y = int(std::floor(at.y - half)); y <= int(std::ceil(at.y + half)); ++y)
				for (int x = int(std::floor(at.x - half)); x <= int(std::ceil(at.x + half)); ++x) {
					const float cover = glm::clamp(half + 0.5f - glm::distance(vec2(x, y), at), 0.f, 1.f);
					if (cover > 0) lay(x, y, cover, light * (0.45f + 0.75f * t), warmth);
				}
		}
	}
	Picture picture;

private:
	void lay(int x, int y, float cover, float light, float warmth) {
		const int side = picture.size.x;
		uint8_t* pixel = picture.at((x % side + side) % side, (y % side + side) % side);
		const float wanted[] = {light, warmth};
		for (int i = 0; i < 2; ++i)
			pixel[i] = uint8_t(glm::mix(float(pixel[i]), glm::clamp(wanted[i], 0.f, 1.f) * 255, cover));
	}
	float unit;
};
}

static const Shot turf("turf", "the picture that the ground's grass is made of", [](const Wanted& wanted) {
	const int side = wanted.size.y;
	const float unit = float(side) / 512;
	Lawn lawn(side);
	Rng rng(10);
	for (int i = 0; i < 26000; ++i) {
		const float x = float(rng.real(0, side)), y = float(rng.real(0, side));
		const float lean = float(rng.real(-0.9, 0.9)), length = float(rng.real(9, 26)) * unit;
		const float light = float(rng.real(0.45, 0.95)), warmth = float(rng.real(0.1, 0.9));
		lawn.blade(
			{x, y}, vec2(std::sin(lean), -std::cos(lean)) * length, float(rng.real(2.2, 4.2)) * unit, light, warmth);
	}
	return std::move(lawn.picture);
});

static const Shot leafage("leafage", "the leaves that trees, bushes and ivy are covered with", [](const Wanted&) {
	const Picture both = Leafage::paint();
	Picture shown(both.size * ivec2(4, 2));
	for (int y = 0; y < shown.size.y; ++y)
		for (int x = 0; x < shown.size.x; ++x) {
			const uint8_t* from = both.at(x % both.size.x, y % both.size.y);
			uint8_t* to = shown.at(x, y);
			const int channel = x / both.size.x;
			to[0] = to[1] = to[2] = from[channel];
			to[3] = 255;
		}
	return shown;
});
