#include "listening/draw.h"

#include "audio/sfx.h"

#include <cmath>
#include <cstdio>
#include <cstring>

static bool save(const std::string& path, const Synth::Buffer& samples, const Picture& picture) {
	if (!samples.empty() && !Synth::save_wav(path + ".wav", samples)) return false;
	return picture.save(path + ".png");
}

// Softer than it is played, then louder again: so the limiter has nothing to do, and the peaks are the track's own.
static Synth::Buffer two_passes(const Song& song, MusicBox::Stats& stats) {
	Mixer mixer;
	MusicBox box(mixer);
	box.set_volume_db(-20);
	box.play(song, 0);
	Synth::Buffer out(size_t(2 * MusicBox::compiled(song).seconds * Mixer::RATE));
	mixer.mix(out);
	Synth::scale(out, 10);
	stats = box.stats();
	return out;
}

// Each part alone: what stands far behind the others is not heard.
static std::string levels_of_parts(const Song& song) {
	std::string text = "LUFS of the parts:";
	for (size_t i = 0; i < song.parts.size(); ++i) {
		const std::string name = fmt::format("{}, only {}", song.name, song.parts[i].name);
		Song solo = song;
		solo.name = name.c_str();
		for (Song::Part& part: solo.parts) part.vol = 0.00001f;  // 0 would be as loud as usual
		solo.parts[i].vol = song.parts[i].vol;
		MusicBox::Stats stats;
		text += fmt::format(" {} {:.0f}", song.parts[i].name, loudness(two_passes(solo, stats)).lufs);
	}
	return text;
}

static std::vector<std::string> figures(const Song& song, const Synth::Buffer& samples, const MusicBox::Stats& stats) {
	const CompiledSong& notes = MusicBox::compiled(song);
	const Loudness level = loudness(samples);
	std::vector<std::string> lines{fmt::format("{}, in {}: {}", song.name, song.key, song.mood),
		fmt::format("{} bars, {:.0f} s, {} notes, up to {} voices, {} stolen in two passes; {:.1f} LUFS, peak {:.2f}",
			notes.bars, notes.seconds, notes.events.size(), stats.peak_voices, stats.steals, level.lufs, level.peak)};
	std::string sections = "LUFS of the sections:";
	for (size_t i = 0; i < notes.form.size(); ++i) {
		const int end = i + 1 < notes.form.size() ? notes.form[i + 1].at : notes.loop;
		const auto place = [&](int ticks) {
			return samples.begin() + long(ticks / notes.ticks_a_second * Mixer::RATE);
		};
		sections +=
			fmt::format(" {} {:.0f}", notes.form[i].section, loudness({place(notes.form[i].at), place(end)}).lufs);
	}
	lines.push_back(sections);
	lines.push_back(levels_of_parts(song));
	for (const SectionFigures& section: section_figures(song))
		if (!section.melody.empty())
			lines.push_back(fmt::format("{}: spans {}, around {:.0f}, {:.1f} notes a bar of {} lengths, {:.0f}% rests, "
										"{:.0f}% steps, {:.0f}% leaps, {} of {} strong beats on the chord",
				section.name, section.span, section.mean, section.notes_a_bar, section.lengths, section.rests * 100,
				section.steps * 100, section.leaps * 100, section.on_chord, section.strong));
	for (const std::string& fault: faults(song)) lines.push_back("!  " + fault);
	if (level.lufs < -24 || level.lufs > -17) lines.push_back("!  too soft or too loud");
	if (level.peak >= 0.9f) lines.push_back("!  the limiter has work to do");
	for (const double time: clicks(samples, notes)) lines.push_back(fmt::format("!  a click at {:.2f} s", time));
	for (const std::string& warning: notes.warnings) lines.push_back("   " + warning);
	return lines;
}

static bool listen_to(const Song& song, const std::string& path) {
	for (const std::string& error: MusicBox::compiled(song).errors) std::puts(error.c_str());
	if (!MusicBox::compiled(song).errors.empty()) return false;
	MusicBox::Stats stats;
	const Synth::Buffer samples = two_passes(song, stats);
	const std::vector<std::string> lines = figures(song, samples, stats);
	for (const std::string& line: lines) std::puts(line.c_str());
	return save(path, samples, track_sheet(song, samples, lines));
}

static Picture effect_picture(const Sfx::Effect& effect, ivec2 size) {
	constexpr int LINE = 15, WAVE = 24;
	Picture picture(size);
	fill(picture, {0, 0}, size, "17181c");
	const Synth::Buffer& data = effect.sample.data;
	write(picture, {2, 0}, fmt::format("{}  {:.2f} s", effect.name, effect.sample.seconds), "e8e6df", 11);
	paste(picture, spectrogram(data, size - ivec2(2, LINE + WAVE + 2)), {0, LINE});
	for (int x = 0; x < size.x - 2; ++x) {
		float loudest = 0;
		const size_t from = size_t(x) * data.size() / size_t(size.x - 2),
					 to = size_t(x + 1) * data.size() / size_t(size.x - 2);
		for (size_t i = from; i < to; ++i) loudest = std::max(loudest, std::abs(data[i]));
		const int middle = size.y - WAVE / 2 - 2, half = int(loudest * WAVE / 2);
		fill(picture, {x, middle - half}, {x + 1, middle + half + 1}, "6fd3ff");
	}
	return picture;
}

static bool all_effects(const std::string& path) {
	constexpr ivec2 SIZE{155, 130};
	constexpr int COLUMNS = 10;
	Picture sheet(SIZE * ivec2(COLUMNS, 9));
	fill(sheet, {0, 0}, sheet.size, "17181c");
	int number = 0;
	for (const Sfx::Effect& effect: Sfx::all()) {
		paste(sheet, effect_picture(effect, SIZE), SIZE * ivec2(number % COLUMNS, number / COLUMNS));
		++number;
	}
	return save(path, {}, sheet);
}

static bool all_tracks(const std::string& path) {
	constexpr int WIDTH = 390, HEIGHT = 186, COLUMNS = 4;
	Picture sheet({WIDTH * COLUMNS, HEIGHT * 6});
	fill(sheet, {0, 0}, sheet.size, "17181c");
	int number = 0;
	std::vector<const Song*> whole;
	for (const Song* song: songs()) {
		const ivec2 at = ivec2(WIDTH, HEIGHT) * ivec2(number % COLUMNS, number / COLUMNS);
		++number;
		write(sheet, at + ivec2(2, 0), song->name, "e8e6df", 11);
		if (MusicBox::compiled(*song).errors.empty()) {
			paste(sheet, piano_roll(*song, WIDTH - 6, MusicBox::compiled(*song).bars), at + ivec2(0, 15));
			whole.push_back(song);
		}
		const std::vector<std::string> wrong = faults(*song);
		std::printf("%-13s %s\n", song->name, wrong.empty() ? "good" : wrong[0].c_str());
	}
	for (const std::string& fault: shared_faults(whole)) std::puts(fault.c_str());
	return save(path, {}, sheet);
}

int main(int count, char** words) {
	if (count == 3) {
		const std::string_view name = words[1];
		const std::string path = words[2];
		bool done = false;
		if (name == "tracks") done = all_tracks(path);
		else if (name == "effects") done = all_effects(path);
		else if (const Song* song = find_song(name)) done = listen_to(*song, path);
		else if (const Sfx::Effect* effect = Sfx::find(name))
			done = save(path, effect->sample.data, effect_picture(*effect, {600, 400}));
		else std::fprintf(stderr, "There is neither a track nor an effect called %s\n", words[1]);
		return done ? 0 : 1;
	}
	std::puts("tools/listen NAME FILE     a track (twice) or an effect as FILE.wav and FILE.png, with what can be said "
			  "about it");
	std::puts("tools/listen tracks FILE   all piano rolls on one sheet, and what the tracks have in common");
	std::puts("tools/listen effects FILE  all effects on one sheet");
	for (const Song* song: songs()) std::printf("%s ", song->name);
	std::puts("");
	for (const Sfx::Effect& effect: Sfx::all()) std::printf("%s ", effect.name);
	std::puts("");
	return 1;
}
