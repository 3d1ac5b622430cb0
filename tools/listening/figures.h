#pragma once
// What can be said about music without hearing it.
#include "audio/music_box.h"

struct Loudness {
	double lufs = -70;  // as broadcasters measure it: -24 to -17 for our tracks
	float peak = 0;
	std::vector<double> moments;  // in LUFS, ten a second
};
Loudness loudness(const Synth::Buffer&);

// Seconds at which something cracks although no note begins.
std::vector<double> clicks(const Synth::Buffer&, const CompiledSong&);

struct MelodyNote {
	int at, ticks, note;  // in its section
	friend bool operator==(const MelodyNote& a, const MelodyNote& b) {
		return a.at == b.at && a.ticks == b.ticks && a.note == b.note;
	}
};
struct SectionFigures {
	std::string name;
	std::vector<Song::Bar> bars;
	std::vector<MelodyNote> melody;     // the highest notes of the parts that are melodies
	int span = 0;                       // semitones
	double mean = 0;                    // note
	double steps = 0, leaps = 0;        // parts of all intervals: up to 2 semitones, from 5 on
	double notes_a_bar = 0, rests = 0;  // rests: part of the time
	int lengths = 0;                    // different ones
	int strong = 0, on_chord = 0;       // notes on strong beats, and how many of them belong to the chord
};
std::vector<SectionFigures> section_figures(const Song&);  // each once, without those that repeat a melody

// All that is wrong with a track by itself, and what it shares with others; empty when all is well.
std::vector<std::string> faults(const Song&);
std::vector<std::string> shared_faults(const std::vector<const Song*>&);
