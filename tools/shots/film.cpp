#include "film.h"

#include "audio/sfx.h"
#include "base/files.h"
#include "engine/drawing/graphics.h"
#include "engine/text/text_block.h"
#include "players/farmer.h"

#include <algorithm>
#include <filesystem>

void begin_anew(const char* name) {
	const std::string saved = Graphics::folder() + "/" + name;
	std::filesystem::remove_all(saved);
	Files::use_data_folder(saved);
	App::close();
}

Hands hands_of(const Wanted& wanted) {
	const std::string with = wanted.text("hands", "keys");
	return with == "pad"       ? Hands::pad
		   : with == "fingers" ? Hands::fingers
		   : with == "board"   ? Hands::board
							   : Hands::keys;
}

static Picture shrunk(const Picture& from, int width) {
	const int by = std::max(1, from.size.x / width);
	if (by == 1) return from;
	Picture to(from.size / by);
	for (int y = 0; y < to.size.y; ++y)
		for (int x = 0; x < to.size.x; ++x)
			for (int c = 0; c < 4; ++c) {
				int sum = 0;
				for (int i = 0; i < by * by; ++i) sum += from.at(x * by + i % by, y * by + i / by)[c];
				to.at(x, y)[c] = uint8_t(sum / (by * by));
			}
	return to;
}

Film::Film(const Wanted& wanted, int otherwise, double seconds)
	: frames(int(wanted.number("frames", float(otherwise)))),
	  every(wanted.number("every", float(seconds))),
	  moment(wanted.text("moment")),
	  folder(wanted.text("folder")),
	  near(int(wanted.number("near", 0))),
	  width(int(wanted.number("width", 640))),
	  columns(int(wanted.number("columns", 4))) {
	Sfx::told = [this](std::string_view sound) { heard(sound); };
}

Film::~Film() { Sfx::told = nullptr; }

void Film::heard(std::string_view sound) {
	const auto known =
		std::find_if(sounds.begin(), sounds.end(), [&](const auto& before) { return before.first == sound; });
	if (known == sounds.end()) sounds.emplace_back(sound, 1);
	else ++known->second;
}

void Film::take(const Picture& picture, const std::string& name) {
	std::string caption = name;
	for (const auto& [sound, times]: std::exchange(sounds, {}))
		caption +=
			(caption.empty() ? "♪\u00A0" : "  ♪\u00A0") + sound + (times > 1 ? fmt::format("\u00A0×{}", times) : "");
	pictures.push_back({shrunk(picture, width), caption});
	if (!folder.empty()) picture.save(fmt::format("{}/{:02} {}.png", folder, pictures.size(), name));
}

Picture Film::roll(const std::function<void(double)>& pass, const std::function<Picture()>& look) {
	while (!full()) {
		take(look());
		for (double left = every; left > 0.0001; left -= 1 / 60.) pass(std::min(left, 1 / 60.));
	}
	return strip();
}

// All captions are as high as the highest, so that the pictures stand in rows.
Picture Film::strip() const {
	std::vector<TextBlock> captions;
	int height = 0;
	for (const Taken& one: pictures) {
		const float room = float(one.picture.size.x - 8);
		captions.emplace_back(one.caption, TextStyle{.size = 14, .width = room, .most_lines = 3});
		if (!one.caption.empty()) height = std::max(height, int(captions.back().size().y) + 6);
	}
	std::vector<Picture> all;
	for (size_t i = 0; i < pictures.size(); ++i) {
		const Picture& from = pictures[i].picture;
		Picture& to = all.emplace_back(from.size + ivec2(0, height));
		std::copy(from.pixels.begin(), from.pixels.end(), to.pixels.begin());
		for (size_t at = from.pixels.size() + 3; at < to.pixels.size(); at += 4) to.pixels[at] = 255;
		std::vector<Sprite> letters;
		captions[i].draw(letters, {4, from.size.y + 2}, 1, {.colour = "f4e8c8"});
		Atlas::shared().paint(to, letters);
	}
	return sheet(all, std::max(1, std::min(columns, int(all.size()))));
}

void Film::look(Farmer& one, const char* what) {
	std::printf("%s", what);
	if (one.game->here)
		std::printf(": %s %d,%d, day %d at %d, %d energy, %d money", one.map().c_str(), one.game->player.tile().col,
			one.game->player.tile().row, int(one.state().day), int(one.state().time), int(one.state().energy),
			int(one.state().money));
	std::puts("");
	std::fflush(stdout);
	if (moment.empty()) {  // new icons take some frames
		one.play.look();
		one.play.frames(8);
		take(one.play.look(), what);
	}
	if (moment != what) return;
	sounds.clear();
	one.play.watch = [this, &one, passed = every]() mutable {
		if ((passed += 1 / 60.) < every || full()) return;
		passed -= every;
		take(around(one, one.play.look()));
	};
}

Picture Film::around(Farmer& one, const Picture& whole) const {
	if (near == 0) return whole;
	const ivec2 size = glm::min(ivec2(near, near * 3 / 4), whole.size);
	const vec3 player = one.game->player.position + vec3(0, 0.8f, 0);
	const vec2 seen = one.game->view.camera.screen_at(player, vec2(whole.size)).value_or(vec2(0));
	return whole.cut(glm::clamp(ivec2(seen) - size / 2, ivec2(0), whole.size - size), size);
}
