#include "world/spray.h"

#include "engine/mesh_kit.h"

// A corner tells by x on which side of its thread it lies, by y how far along and in which thread (whole numbers), by z
// what it belongs to.
std::unique_ptr<Shape> fountain_spray(vec3 foot) {
	static const ModelRef water = std::make_shared<Model>([](MeshKit& kit) {
		enum { THREAD, DROP, RING };
		constexpr int THREADS = 4, PARTS = 7, DROPS = 26, RINGS = 8;
		constexpr float WHOLE = 0.9f;  // of a thread: up to the next number
		const auto piece = [&](float from, float to, float what) {
			kit.quad({-1, from, what}, {1, from, what}, {1, to, what}, {-1, to, what}, {});
		};
		for (int i = 0; i < THREADS; ++i)
			for (int part = 0; part < PARTS; ++part)
				piece(float(i) + WHOLE * float(part) / PARTS, float(i) + WHOLE * float(part + 1) / PARTS, THREAD);
		for (int i = 0; i < DROPS; ++i) piece(float(i), float(i) + WHOLE, DROP);
		for (int i = 0; i < RINGS; ++i) piece(float(i), float(i) + WHOLE, RING);
	});
	static const MaterialRef material = std::make_shared<Material>("spray", Blend::over, 4);
	auto spray = std::make_unique<Shape>("spray", water, material, false);
	spray->position = foot;
	return spray;
}
