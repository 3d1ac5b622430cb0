#pragma once
// Sound to look at.
#include "engine/drawing/picture.h"
#include "listening/figures.h"

// Low tones below, 40 Hz to 11 kHz. A click is a thin line through all heights.
Picture spectrogram(const Synth::Buffer&, ivec2 size);
// Each part in its colour over the notes of the chords.
Picture piano_roll(const Song&, int width, int bars_a_row = 16);
// Everything about a track: roll, spectrogram with its loudness, figures.
Picture track_sheet(const Song&, const Synth::Buffer&, const std::vector<std::string>& lines);

void write(Picture&, ivec2 at, std::string_view, Colour = "e8e6df", float size = 13);
void paste(Picture& onto, const Picture&, ivec2 at);
void fill(Picture&, ivec2 from, ivec2 to, Colour);  // "to" stays free; what lies outside is left out
