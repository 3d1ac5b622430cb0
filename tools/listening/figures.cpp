#include "listening/figures.h"

#include "audio/song_text.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

using Bar = Song::Bar;
using Chord = Song::Chord;

// ---- loudness
namespace {
struct Filter {
	double b0, b1, b2, a1, a2, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
	double next(double x) {
		const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
		x2 = x1;
		x1 = x;
		y2 = y1;
		y1 = y;
		return y;
	}
};

// How an ear in a head hears: high tones more, the lowest less.
Filter head() {
	const double k = std::tan(M_PI * 1681.974450955533 / Mixer::RATE), q = 0.7071752369554196;
	const double high = std::pow(10, 3.999843853973347 / 20), band = std::pow(high, 0.4996667741545416);
	const double a0 = 1 + k / q + k * k;
	return {(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0,
		2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}
Filter ear() {
	const double k = std::tan(M_PI * 38.13547087602444 / Mixer::RATE), q = 0.5003270373238773;
	const double a0 = 1 + k / q + k * k;
	return {1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}
double in_lufs(double power) { return -0.691 + 10 * std::log10(std::max(power, 1e-10)); }
}

Loudness loudness(const Synth::Buffer& samples) {
	Filter first = head(), second = ear();
	std::vector<double> tenths;  // power
	constexpr size_t TENTH = Mixer::RATE / 10;
	double sum = 0;
	for (size_t i = 0; i < samples.size(); ++i) {
		const double heard = second.next(first.next(samples[i]));
		sum += heard * heard;
		if (i % TENTH == TENTH - 1) {
			tenths.push_back(sum / TENTH);
			sum = 0;
		}
	}
	Loudness all{.peak = Synth::peak(samples)};
	std::vector<double> blocks;
	for (size_t i = 0; i < tenths.size(); ++i) {
		const size_t first_tenth = i < 3 ? 0 : i - 3;
		double power = 0;
		for (size_t j = first_tenth; j <= i; ++j) power += tenths[j] / 4;
		blocks.push_back(power);
		all.moments.push_back(in_lufs(power));
	}
	// Pauses don't count: neither silence, nor what is 10 dB below the rest.
	double gate = -70;
	for (int round = 0; round < 2; ++round) {
		double power = 0;
		int count = 0;
		for (const double block: blocks)
			if (in_lufs(block) > gate) {
				power += block;
				++count;
			}
		all.lufs = count ? in_lufs(power / count) : -70;
		gate = all.lufs - 10;
	}
	return all;
}

std::vector<double> clicks(const Synth::Buffer& samples, const CompiledSong& song) {
	// How sharply the wave bends, in each 2 ms, beside what is usual in the 60 ms around.
	constexpr size_t PIECE = 44, AROUND = 15;
	std::vector<double> bends(samples.size() / PIECE);
	for (size_t i = 2; i < bends.size() * PIECE; ++i)
		bends[i / PIECE] =
			std::max(bends[i / PIECE], std::abs(double(samples[i]) - 2 * samples[i - 1] + samples[i - 2]));
	std::vector<double> starts;
	for (const CompiledSong::Event& event: song.events) starts.push_back(event.at / song.ticks_a_second);
	starts.push_back(song.seconds);  // of the next pass
	std::vector<double> found;
	for (size_t i = AROUND; i + AROUND < bends.size(); ++i) {
		std::vector<double> near(bends.begin() + long(i - AROUND), bends.begin() + long(i + AROUND));
		constexpr size_t USUAL = AROUND * 3 / 2;  // a string's wave bends as sharply, but in every swing
		std::nth_element(near.begin(), near.begin() + USUAL, near.end());
		if (bends[i] < 0.01 || bends[i] < 3 * near[USUAL]) continue;
		const double time = double(i * PIECE) / Mixer::RATE, in_pass = std::fmod(time, song.seconds);
		const auto next = std::lower_bound(starts.begin(), starts.end(), in_pass - 0.025);
		if (next != starts.end() && *next < in_pass + 0.01) continue;
		if (found.empty() || time > found.back() + 0.05) found.push_back(time);
	}
	return found;
}

// ---- melodies
static void measure(SectionFigures& section, int bar_ticks) {
	const std::vector<MelodyNote>& melody = section.melody;
	if (melody.empty()) return;
	int lowest = 127, highest = 0, covered = 0;
	std::set<int> lengths;
	for (const MelodyNote& note: melody) {
		lowest = std::min(lowest, note.note);
		highest = std::max(highest, note.note);
		section.mean += double(note.note) / double(melody.size());
		lengths.insert(note.ticks);
		covered += note.ticks;
		const int at = note.at % bar_ticks;
		if (at % (bar_ticks == 4 * TICKS ? 2 * TICKS : bar_ticks) != 0) continue;
		const Chord* chord = nullptr;
		for (const Chord& next: section.bars[size_t(note.at / bar_ticks)])
			if (next.at <= at) chord = &next;
		++section.strong;
		section.on_chord +=
			note.note % 12 == chord->bass || std::count(chord->notes.begin(), chord->notes.end(), note.note % 12) > 0;
	}
	for (size_t i = 1; i < melody.size(); ++i) {
		const int interval = std::abs(melody[i].note - melody[i - 1].note);
		section.steps += (interval <= 2) / double(melody.size() - 1);
		section.leaps += (interval >= 5) / double(melody.size() - 1);
	}
	section.span = highest - lowest;
	section.lengths = int(lengths.size());
	section.notes_a_bar = double(melody.size()) / double(section.bars.size());
	section.rests = std::max(0., 1 - double(covered) / double(section.bars.size() * size_t(bar_ticks)));
}

std::vector<SectionFigures> section_figures(const Song& song) {
	const CompiledSong& notes = MusicBox::compiled(song);
	const int bar_ticks = SongText::bar_ticks(song.meter);
	std::vector<SectionFigures> all;
	for (const CompiledSong::Part& part: notes.form) {
		if (std::any_of(all.begin(), all.end(), [&](const auto& known) { return known.name == part.section; }))
			continue;
		SectionFigures section{part.section, part.bars};
		const int end = part.at + int(part.bars.size()) * bar_ticks;
		std::map<int, MelodyNote> melody;    // by time
		const Song::Part* singer = nullptr;  // the first part with a melody; others answer it or double it
		for (const CompiledSong::Event& event: notes.events) {
			const Song::Part& voice = song.parts[event.part];
			if (event.echo || event.wrapped || !voice.mel || event.at < part.at || event.at >= end) continue;
			if (!singer || &voice < singer) {
				singer = &voice;
				melody.clear();
			}
			if (&voice != singer) continue;
			// Without swing, and as long as it is written.
			const int at = int(std::floor((event.at - part.at + 0.01) / 4)) * 4;
			const int ticks = int(std::lround(event.ticks / voice.gate / voice.len));
			MelodyNote& note = melody.try_emplace(at, MelodyNote{at, ticks, 0}).first->second;
			note.note = std::max(note.note, event.note);
		}
		for (const auto& [at, note]: melody) section.melody.push_back(note);
		const bool repeated = std::any_of(all.begin(), all.end(),
			[&](const auto& known) { return !section.melody.empty() && known.melody == section.melody; });
		if (repeated) continue;
		measure(section, bar_ticks);
		all.push_back(std::move(section));
	}
	return all;
}

static std::string chord_text(const std::vector<Bar>& bars) {  // whatever the key
	std::string text;
	for (const Bar& bar: bars) {
		for (const Chord& chord: bar) {
			text += fmt::format("{}", (chord.root - bars[0][0].root + 12) % 12);
			for (const int pitch: chord.notes) text += fmt::format(".{}", (pitch - chord.root + 12) % 12);
			text += ' ';
		}
		text += "| ";
	}
	return text;
}

static std::string percent(double part) { return fmt::format("{:.0f}%", part * 100); }

// Notes that lie a semitone beside the chord for a quarter note or more. Basses may: they walk.
static void find_rubbing(const Song& song, const CompiledSong& notes, std::vector<std::string>& all) {
	const int bar_ticks = SongText::bar_ticks(song.meter);
	for (const CompiledSong::Event& event: notes.events) {
		const Song::Part& part = song.parts[event.part];
		const std::string_view instrument = part.inst;
		if (event.echo || instruments()[event.instrument].drum() || instrument == "bass" || instrument == "tri")
			continue;
		const double end = event.at + event.ticks / part.gate / part.len;
		for (const CompiledSong::Part& section: notes.form)
			for (size_t b = 0; b < section.bars.size(); ++b)
				for (const Chord& chord: section.bars[b]) {
					const double start = section.at + int(b) * bar_ticks + chord.at;
					if (std::min(end, start + chord.ticks) - std::max(event.at, start) < TICKS - 2) continue;
					const int pitch = event.note % 12;
					const auto beside = [&](int other) {
						return (pitch + 1) % 12 == other || (other + 1) % 12 == pitch;
					};
					if (pitch == chord.bass || std::count(chord.notes.begin(), chord.notes.end(), pitch) ||
						std::none_of(chord.notes.begin(), chord.notes.end(), beside))
						continue;
					const std::string fault = fmt::format("{}/{} bar {}: {} rubs against {} with a long note {}",
						song.name, section.section, b + 1, part.name, chord.symbol, event.note);
					if (!std::count(all.begin(), all.end(), fault)) all.push_back(fault);
				}
	}
}

// Where the tune and the bass step from bar to bar in octaves, one of the two is lost.
static void find_octaves(const Song& song, const CompiledSong& notes, std::vector<std::string>& all) {
	const int bar_ticks = SongText::bar_ticks(song.meter);
	std::map<int, int> tune, bass;  // the notes that begin a bar
	for (const CompiledSong::Event& event: notes.events) {
		const int at = int(event.at);
		if (event.echo || at != event.at || at % bar_ticks != 0) continue;
		if (song.parts[event.part].mel) tune[at] = std::max(tune[at], event.note);
		else if (std::string_view(song.parts[event.part].name) == "bass") bass[at] = event.note;
	}
	for (const CompiledSong::Part& section: notes.form)
		for (int b = 0, together = 0; b < int(section.bars.size()); ++b) {
			const int at = section.at + b * bar_ticks;
			const bool meet = tune.count(at) && bass.count(at) && (tune[at] - bass[at]) % 12 == 0;
			const bool moves = together == 0 || (meet && tune[at] != tune[at - bar_ticks]);
			together = meet && moves ? together + 1 : meet;
			if (together != 3) continue;
			const std::string fault =
				fmt::format("{}/{} bar {}: tune and bass walk in octaves", song.name, section.section, b + 1);
			if (!std::count(all.begin(), all.end(), fault)) all.push_back(fault);
		}
}

std::vector<std::string> faults(const Song& song) {
	const CompiledSong& notes = MusicBox::compiled(song);
	std::vector<std::string> all = notes.errors;
	if (!all.empty()) return all;
	for (const std::string& warning: notes.warnings)
		if (warning.starts_with("HARSH")) all.push_back(warning);
	find_rubbing(song, notes, all);
	find_octaves(song, notes, all);
	const auto say = [&](const SectionFigures& section, const std::string& text) {
		all.push_back(fmt::format("{}/{}: {}", song.name, section.name, text));
	};
	const std::vector<SectionFigures> sections = section_figures(song);
	double strong = 0, on_chord = 0;
	for (const SectionFigures& section: sections) {
		if (section.melody.empty()) continue;  // an introduction
		strong += section.strong;
		on_chord += section.on_chord;
		if (section.span < 10 || section.span > 19) say(section, fmt::format("spans {} semitones", section.span));
		if (section.lengths < 3) say(section, "fewer than three lengths of notes");
		if (section.steps < 0.5) say(section, "only " + percent(section.steps) + " of the melody in steps");
		if (section.rests < 0.02) say(section, "no rest to breathe");
	}
	if (on_chord < 0.8 * strong || on_chord > 0.95 * strong)
		all.push_back(
			fmt::format("{}: {} of strong beats on notes of the chord", song.name, percent(on_chord / strong)));
	const auto section = [&](std::string_view name) {
		return std::find_if(sections.begin(), sections.end(), [&](const auto& one) { return one.name == name; });
	};
	const auto a = section("A"), b = section("B");
	if (a == sections.end() || b == sections.end()) return all;
	std::set<int> lengths_a, lengths_b;
	for (const MelodyNote& note: a->melody) lengths_a.insert(note.ticks);
	for (const MelodyNote& note: b->melody) lengths_b.insert(note.ticks);
	const double more = std::max(a->notes_a_bar, b->notes_a_bar), fewer = std::min(a->notes_a_bar, b->notes_a_bar);
	const int differences = (std::abs(a->mean - b->mean) >= 4) + (more >= fewer * 4 / 3) +
							(chord_text(a->bars) != chord_text(b->bars)) + (lengths_a != lengths_b);
	if (differences < 2) say(*b, "too much like A");
	return all;
}

std::vector<std::string> shared_faults(const std::vector<const Song*>& songs) {
	std::vector<std::string> all;
	std::map<std::string, std::string> phrases, chords, grooves;  // and whose they are
	const auto note = [&](std::map<std::string, std::string>& known, const std::string& what, const Song& song,
						  const std::string& place, const char* kind) {
		const auto [entry, fresh] = known.try_emplace(what, place);
		if (!fresh && !entry->second.starts_with(std::string(song.name) + "/"))
			all.push_back(fmt::format("{} and {} share {}", entry->second, place, kind));
	};
	for (const Song* song: songs) {
		for (const SectionFigures& section: section_figures(*song)) {
			const std::string place = fmt::format("{}/{}", song->name, section.name);
			note(chords, chord_text(section.bars), *song, place, "their chords");
			for (size_t i = 0; i + 6 <= section.melody.size(); ++i) {
				std::string phrase;
				for (size_t j = i; j < i + 5; ++j)
					phrase += fmt::format(
						"{} {} ", section.melody[j + 1].note - section.melody[j].note, section.melody[j].ticks);
				const std::string bar = fmt::format("{} note {}", place, i + 1);
				note(phrases, phrase, *song, bar, "six notes");
			}
		}
		for (const Song::Groove& groove: song->grooves) {
			std::string steps;
			for (const auto& [drum, lane]: groove.lanes) steps += fmt::format("{} {} ", drum, lane);
			note(grooves, steps, *song, fmt::format("{}/{}", song->name, groove.name), "a groove");
		}
	}
	return all;
}
