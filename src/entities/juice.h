#pragma once
// See api/juice.h. All its times are real ones, so the slowness that it makes never slows itself.
#include "api/juice.h"

class JuiceModule : public Module, public Juice {
public:
	explicit JuiceModule(Game&);
	~JuiceModule() override;

	void slow(float scale, float seconds) override;
	double run_note(const std::string& kind, double window) override;
	void tension(const std::string& source, float level) override;
	void beat(float volume_db) override;
	void real_frame(double seconds) override;

private:
	struct Slowness {
		float scale;
		double until;
	};
	struct Run {
		int length = 0;
		double at = 0;
	};
	struct Danger {
		float level;
		double until;
	};
	void set_time_scale();
	void announce(int length);
	float danger();

	double now = 0;  // seconds
	std::vector<Slowness> slownesses;
	std::map<std::string, Run> runs;
	std::map<std::string, Danger> dangers;
	std::optional<double> danger_since;
	double next_beat = 0;
	float felt = 0;     // danger as the music follows it, 0 to 1
	float duck_db = 0;  // how much lower the music is
};
