#pragma once
// The music: music.play("spring") lets one track fade in and every other fade out. All go round for ever.
// The mixer drives it, so the beat is as steady as the sound itself, whatever the picture does.
#include "audio/instruments.h"
#include "audio/song.h"

class MusicBox {
public:
	explicit MusicBox(Mixer&);
	~MusicBox();
	MusicBox(const MusicBox&) = delete;

	void play(const std::string& track, double fade = 1);  // in seconds; one that still fades out comes back
	void play(const Song&, double fade = 1);
	void stop(double fade = 1);
	std::string current() const;  // the track that was asked for last; "" when there is none
	void set_volume_db(float);

	static const CompiledSong& compiled(const Song&);  // once, and kept by its name

	struct Stats {
		int notes = 0, steals = 0, peak_voices = 0;
	};
	Stats stats() const;

private:
	struct Slot {  // a track that sounds or fades
		const CompiledSong* song;
		const char* name;
		size_t next = 0;                        // event
		double base = 0;                        // ticks of the passes before this one
		double at = 0;                          // ticks since the track began
		double gain = 0, target = 1, rate = 1;  // rate: a second
	};
	struct Voice {
		const CompiledSong* song = nullptr;  // none: free
		const Instrument* instrument = nullptr;
		const Orchestra::Tone* tone = nullptr;
		double ratio = 1, gain = 0;
		double env = 1, env_rate = 0;                  // its level, and how fast that changes
		double start = 0, off = 0, end = 0, cont = 0;  // moments of the clock; cont: when another voice must go on
		double from = 0;                               // where in the sample it began, in seconds
	};

	void advance();  // called by the mixer, with its lock
	void schedule(Slot&);
	void note_on(const Slot&, const CompiledSong::Event&);
	int free_voice(int except = -1);
	double score(const Voice&) const;
	void update(int voice);
	void go_on(int voice);
	void begin(int voice);
	void end(int voice);
	void end_all_of(const CompiledSong*);
	const Slot* slot_of(const Voice&) const;
	double level(const Voice&) const;

	Mixer& mixer;
	const Orchestra& orchestra;
	std::vector<Slot> slots;  // the oldest first; room for every track
	std::array<Voice, Mixer::MUSIC> voices;
	double clock = 0;
	double master = 1;
	Stats counts;
};
