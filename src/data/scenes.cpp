/*
 * Reads the cut-scenes from a JSON file, once, at the first call of scenes(), and keeps them in
 * playing order for the rest of the run, so pointers from find_scene stay good.
 */
#include "data/scenes.h"

#include "base/files.h"
#include "base/log.h"
#include "base/record.h"
#include "data/l10n.h"
#include "data/villagers.h"

#include <algorithm>

static std::vector<Scene> load() {
	std::vector<Scene> all;
	const std::string path = L::beside("scenes.json");
	std::optional<Value> table = read_json(Files::read(path).value_or(""));
	// Only logged: the game goes on with whatever was read, perhaps no scenes.
	if (!table || !read_value(*table, all)) Log::error("scenes: {} is missing or no table", path);
	const auto place = [](const Scene& scene) {
		const bool story = scene.hearts == 0;
		return std::pair(story ? -1 : VILLAGERS.find(scene.npc) - VILLAGERS.begin(), scene.hearts);
	};
	// Story scenes get -1 and so come before villager 0. Stable, so that scenes with the same
	// villager and hearts, and all those of the story, keep the order of the file.
	std::stable_sort(all.begin(), all.end(), [&](const Scene& a, const Scene& b) { return place(a) < place(b); });
	return all;
}

const std::vector<Scene>& scenes() {
	static const std::vector<Scene> all = load();
	return all;
}

const Scene* find_scene(std::string_view id) {
	for (const Scene& scene: scenes())
		if (scene.id == id) return &scene;
	return nullptr;
}
