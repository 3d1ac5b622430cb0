#pragma once
// How a piece of music is written down. Chords and melodies are text, bar by bar; everything else is played after them.
//
//   chords    "F | Dm7 | Bb:3 C:1 | %"      a bar's chords share it, or say how long they last; % repeats the last bar
//   melody    "A4:1.5 F4:.5 G4:1 E4 | r:2 C4+E4! -:1 C4?"    a length stays until the next one; r rests, - holds on,
//                                                              + sounds together, ! is louder and ? softer
//   "@lead"   the line of another part
//   drums     "X..x..o."                     the steps of a bar, from loud to soft; ; separates bars that take turns
//   styles    see accompaniment.h
//
// Lengths count quarter notes, or what `unit` says. Fields left out take their defaults.
#include <string>
#include <utility>
#include <vector>

struct Song {
	using Names = std::vector<std::pair<const char*, const char*>>;

	struct Echo {
		double delay = 0, factor = 0;  // in quarter notes; how much softer each time
		int times = 1;
	};
	struct Part {
		const char* name;
		const char* inst = "";
		float vol = 0;     // 0: as loud as usual, 0.7, or 0.6 for the drums
		bool mel = false;  // a melody: its written notes are compared with the chords
		const char* style = "";
		int center = 0;            // the note around which chords lie; 0: the middle C, an octave higher for "rain"
		int notes = 4;             // of a chord
		int oct = 0;               // octaves higher
		double gate = 1, len = 1;  // below 1 the notes are detached, above they ring on
		Echo echo = {};
		int density = 45;       // of "rain", in percent
		double spread = 0.014;  // seconds between the strings of a strum
	};
	struct Groove {
		const char* name;
		Names lanes;  // drum and steps
	};
	// Null and empty fields are taken over from the section named by `base`.
	struct Section {
		const char* name;
		const char* base = nullptr;
		const char* chords = nullptr;
		Names lines = {};            // part and melody
		const char* mute = nullptr;  // parts that are silent: "lead bass"
		Names styles = {};           // part and style, in the place of its own
		const char* groove = nullptr;
		const char* fill = nullptr;  // the groove of the last bar
	};

	// ---- as they are read
	struct Chord {
		std::string symbol;
		int root = 0, bass = 0;       // pitch classes, 0 for C to 11 for B
		std::vector<int> notes = {};  // pitch classes, the root first
		int at = 0, ticks = 0;        // within its bar
	};
	using Bar = std::vector<Chord>;

	struct Note {  // of a part, within its section
		int at;
		int note;
		int ticks;
		float velocity = 1;
		double later = 0;  // ticks, for strums
	};

	// ---- what is written
	const char* name;
	double bpm;  // quarter notes a minute, whatever the meter
	const char* meter = "4/4";
	double unit = 1;
	const char* key = "";
	const char* mood = "";  // what it should feel like; written first, and composed to
	double swing = 0;       // how late off-beat eighths come: 1 would be a sixteenth
	const char* form = "";  // the sections in playing order; the whole goes round for ever
	std::vector<Part> parts;
	std::vector<Groove> grooves = {};
	std::vector<Section> sections = {};

	const Groove* groove(std::string_view wanted) const;
};

const std::vector<const Song*>& songs();  // all tracks of the game
const Song* find_song(std::string_view name);

constexpr int TICKS = 48;  // of a quarter note: times and lengths of what is compiled

// A song as a list of notes, in the order in which they sound.
struct CompiledSong {
	struct Event {
		double at;          // ticks from the start
		size_t instrument;  // its place in instruments()
		int note;
		double ticks;
		float gain;
		size_t part;  // its place in the song's parts
		bool echo = false;
		bool wrapped = false;  // the echo of a note at the end of the pass before: not there in the first one
	};
	struct Part {
		std::string section;
		int at;
		std::vector<Song::Bar> bars;
	};
	std::vector<Event> events;
	std::vector<std::string> errors;    // with any of them the song is not played
	std::vector<std::string> warnings;  // melody notes beside the chord; HARSH ones hurt
	std::vector<Part> form;
	int loop = 0;  // ticks of one pass
	double ticks_a_second = 1;
	int bars = 0;
	double seconds = 0;
};
CompiledSong compile(const Song&);
