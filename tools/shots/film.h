#pragma once
// A strip of pictures. Under each stand its name and the sounds that began since the one before.
//
//   Film film(wanted, 8, 0.1);                                // frames=8 every=0.1, if nothing else is asked for
//   film.take(view.read(), "before");
//   return film.roll([&](double seconds) { yard.step({}, seconds); }, [&] { return draw(yard); });
//
// What the game's sound effects play is noted by itself; a stand-in for the game hands its sounds over with heard().
#include "shot.h"

#include <functional>

struct Farmer;
enum class Hands;

// For a game that is played: nothing is saved yet.
void begin_anew(const char* name);
Hands hands_of(const Wanted&);  // hands=keys|pad|fingers|board

// Of the options that a Film reads: those of any, and those of one that is played by real input.
#define STRIP " columns= width= (of a picture) folder=FOR-LARGE-PICTURES"
#define PLAYED " moment=NAME (of a picture: shows what follows it) near=0 (pixels) frames= every= (seconds)" STRIP

class Film {
public:
	explicit Film(const Wanted&, int frames = 0, double every = 0.1);
	~Film();
	Film(const Film&) = delete;

	void take(const Picture&, const std::string& name = {});
	void heard(std::string_view sound);
	bool full() const { return int(pictures.size()) >= frames; }

	// Takes all frames: `pass` lets so much time go by, in steps of at most 1/60 s. The first shows how it begins.
	Picture roll(const std::function<void(double seconds)>& pass, const std::function<Picture()>& look);
	Picture strip() const;

	// ---- for games that are played by real input: what is worth a look, told on the way. With moment=NAME only what
	// follows that look is taken, frame by frame; near=PIXELS cuts out what is around the player.
	void look(Farmer&, const char* what);
	bool over() const { return !moment.empty() && full(); }

	const int frames;
	const double every;

private:
	struct Taken {
		Picture picture;
		std::string caption;
	};
	Picture around(Farmer&, const Picture& whole) const;

	const std::string moment, folder;
	const int near, width, columns;
	std::vector<Taken> pictures;
	std::vector<std::pair<std::string, int>> sounds;  // since the last picture, and how often
};
