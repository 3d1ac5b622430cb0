#pragma once
// How long a finger has rested on something: after a while it has only read, and lifting it presses nothing.

class FingerRest {
public:
	void begin() { seconds = -1; }
	// The frame that brings the finger doesn't count: on a slow phone it alone would be too long.
	bool reads(double frame) {
		seconds = seconds < 0 ? 0 : seconds + frame;
		return seconds >= 0.4;
	}

private:
	double seconds = 0;
};
