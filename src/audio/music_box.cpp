#include "audio/music_box.h"

#include "base/log.h"

#include <cmath>
#include <limits>
#include <map>

static constexpr double STEP = double(Mixer::STEP) / Mixer::RATE;
static constexpr double CROSSING = 0.06;  // seconds in which one voice of a long note hands over to the next
static constexpr double TAIL = 0.03;      // every sample ends with a fade as long as this
static constexpr double HEADROOM = 0.42;
static constexpr double NEVER = std::numeric_limits<double>::infinity();

MusicBox::MusicBox(Mixer& of) : mixer(of), orchestra(Orchestra::shared()) {
	slots.reserve(2 * songs().size());  // one for each at most: the thread of the sound never needs memory
	const auto lock = mixer.lock();
	mixer.each_step = [this] { advance(); };
}

MusicBox::~MusicBox() {
	const auto lock = mixer.lock();
	mixer.each_step = nullptr;
	for (int voice = 0; voice < Mixer::MUSIC; ++voice) mixer.stop(Mixer::FIRST_MUSIC + voice);
}

// ---- what the game asks for
const CompiledSong& MusicBox::compiled(const Song& song) {
	static std::map<std::string, CompiledSong> all;
	const auto known = all.find(song.name);
	return known != all.end() ? known->second : all.emplace(song.name, compile(song)).first->second;
}

void MusicBox::play(const std::string& track, double fade) {
	if (const Song* song = find_song(track)) play(*song, fade);
	else Log::warn("MusicBox: unknown track '{}'", track);
}

void MusicBox::play(const Song& wanted, double fade) {
	const CompiledSong& song = compiled(wanted);
	if (!song.errors.empty()) return Log::warn("MusicBox: track '{}' has errors: {}", wanted.name, song.errors[0]);

	const auto lock = mixer.lock();
	const double rate = 1 / std::max(fade, 0.001);
	bool sounding = false;
	for (Slot& slot: slots) {
		slot.target = slot.song == &song;
		slot.rate = rate;
		sounding |= slot.song == &song;
	}
	if (!sounding) slots.push_back({.song = &song, .name = wanted.name, .gain = fade <= 0 ? 1. : 0., .rate = rate});
	if (fade > 0) return;
	for (const Slot& slot: slots)
		if (slot.target == 0) end_all_of(slot.song);
	std::erase_if(slots, [](const Slot& slot) { return slot.target == 0; });
}

void MusicBox::stop(double fade) {
	const auto lock = mixer.lock();
	for (Slot& slot: slots) {
		slot.target = 0;
		slot.rate = 1 / std::max(fade, 0.001);
		if (fade <= 0) end_all_of(slot.song);
	}
	if (fade <= 0) slots.clear();
}

std::string MusicBox::current() const {
	const auto lock = mixer.lock();
	for (size_t i = slots.size(); i-- > 0;)
		if (slots[i].target > 0) return slots[i].name;
	return {};
}

void MusicBox::set_volume_db(float db) {
	const auto lock = mixer.lock();
	master = std::pow(10., db / 20);
}

MusicBox::Stats MusicBox::stats() const {
	const auto lock = mixer.lock();
	return counts;
}

// ---- on the thread of the sound
void MusicBox::advance() {
	clock += STEP;
	for (Slot& slot: slots) {
		const double change = slot.rate * STEP;
		slot.gain = slot.gain < slot.target ? std::min(slot.target, slot.gain + change)
											: std::max(slot.target, slot.gain - change);
	}
	std::erase_if(slots, [this](const Slot& slot) {
		const bool over = slot.target <= 0 && slot.gain <= 0;
		if (over) end_all_of(slot.song);
		return over;
	});
	for (Slot& slot: slots) schedule(slot);
	int active = 0;
	for (int i = 0; i < Mixer::MUSIC; ++i) {
		if (voices[size_t(i)].song) update(i);
		active += voices[size_t(i)].song != nullptr;
	}
	counts.peak_voices = std::max(counts.peak_voices, active);
}

void MusicBox::schedule(Slot& slot) {
	const CompiledSong& song = *slot.song;
	if (song.events.empty()) return;
	slot.at += STEP * song.ticks_a_second;
	const double horizon = slot.at + STEP / 2 * song.ticks_a_second;  // the nearest step, early or late
	while (slot.base + song.events[slot.next].at <= horizon) {
		const CompiledSong::Event& event = song.events[slot.next];
		if (!event.wrapped || slot.base > 0) note_on(slot, event);
		if (++slot.next < song.events.size()) continue;
		slot.next = 0;
		slot.base += song.loop;
	}
}

void MusicBox::note_on(const Slot& slot, const CompiledSong::Event& event) {
	const int number = free_voice();
	Voice& voice = voices[size_t(number)];
	const Instrument& instrument = instruments()[event.instrument];
	const Orchestra::Tone& tone = orchestra.pick(event.instrument, event.note);
	const double ratio = instrument.drum() ? 1 : std::pow(2, (event.note - tone.root) / 12);
	const double lead = (slot.base + event.at - slot.at) / slot.song->ticks_a_second;
	voice = {.song = slot.song,
		.instrument = &instrument,
		.tone = &tone,
		.ratio = ratio,
		.gain = event.gain * instrument.gain * tone.norm * HEADROOM,
		.start = clock,
		.off = instrument.drum() ? NEVER : clock + lead + event.ticks / slot.song->ticks_a_second,
		.end = clock + tone.seconds / ratio,
		.cont = instrument.sustained() ? clock + (tone.seconds - TAIL) / ratio - CROSSING : NEVER};
	begin(number);
}

const MusicBox::Slot* MusicBox::slot_of(const Voice& voice) const {
	for (const Slot& slot: slots)
		if (slot.song == voice.song) return &slot;
	return nullptr;
}

double MusicBox::level(const Voice& voice) const {
	const Slot* slot = slot_of(voice);
	return slot ? voice.gain * voice.env * slot->gain * master : 0;
}

// How much a voice would be missed. What is still rising counts as risen, or a new track would lose its first chord.
double MusicBox::score(const Voice& voice) const {
	const Slot* slot = slot_of(voice);
	const double env = voice.env_rate > 0 ? 1 : voice.env;
	const double track = slot ? std::max(slot->gain, slot->target) : 0;
	const double ageing = voice.instrument->sustained() ? 0.5 : 3;
	return voice.gain * env * track / (1 + (clock - voice.start) * ageing) * (voice.env_rate < 0 ? 0.2 : 1);
}

int MusicBox::free_voice(int except) {
	for (int i = 0; i < Mixer::MUSIC; ++i)
		if (!voices[size_t(i)].song) return i;
	int least = -1;
	double lowest = NEVER;
	for (int i = 0; i < Mixer::MUSIC; ++i) {
		if (i == except) continue;
		const double missed = score(voices[size_t(i)]);
		if (missed < lowest) {
			least = i;
			lowest = missed;
		}
	}
	++counts.steals;
	return least;
}

void MusicBox::begin(int number) {
	const Voice& voice = voices[size_t(number)];
	++counts.notes;
	mixer.start(Mixer::FIRST_MUSIC + number,
		{.samples = voice.tone->data, .gain = float(level(voice)), .rate = voice.ratio, .from = voice.from});
}

void MusicBox::end(int number) {
	voices[size_t(number)].song = nullptr;
	mixer.stop(Mixer::FIRST_MUSIC + number);
}

void MusicBox::end_all_of(const CompiledSong* song) {
	for (int i = 0; i < Mixer::MUSIC; ++i)
		if (voices[size_t(i)].song == song) end(i);
}

void MusicBox::update(int number) {
	Voice& voice = voices[size_t(number)];
	if (clock >= voice.end) return end(number);
	if (voice.env_rate >= 0) {
		if (clock >= voice.off) voice.env_rate = -std::max(voice.env, 0.05) / std::max(voice.instrument->release, 0.01);
		else if (clock >= voice.cont) go_on(number);
	}
	voice.env += voice.env_rate * STEP;
	if (voice.env >= 1 && voice.env_rate > 0) {
		voice.env = 1;
		voice.env_rate = 0;
	}
	if (voice.env <= 0 && voice.env_rate < 0) return end(number);
	mixer.set_gain(Mixer::FIRST_MUSIC + number, float(level(voice)));
}

// A note that is longer than its sample goes on in another voice, from a place in the sample where the wave swings the
// same way: two that swing against each other would swallow the note.
void MusicBox::go_on(int number) {
	Voice& old = voices[size_t(number)];
	old.cont = NEVER;
	if (old.off <= clock + 2 * CROSSING) return;
	const int next = free_voice(number);
	Voice& voice = voices[size_t(next)];
	voice = old;
	const double f = Synth::hz(old.tone->root), now = old.from + (clock - old.start) * old.ratio;
	voice.from = now - std::round((now - old.instrument->cont) * f) / f;
	voice.start = clock;
	voice.end = clock + (old.tone->seconds - voice.from) / old.ratio;
	voice.cont = clock + (old.tone->seconds - TAIL - voice.from) / old.ratio - CROSSING;
	voice.env = 0;
	voice.env_rate = 1 / CROSSING;
	old.off = NEVER;
	old.env_rate = -1 / CROSSING;
	begin(next);
}
