// The instruments that play songs.
#pragma once
#include "foundation/records/members.h"

#include <vector>

NAMED_ENUM(Instrument,
           Accordion,  // two reeds that beat against each other
           Bellows,    // the same instrument's low reeds, for chords: round and dark
           Guitar,     // soft strings
           Harp,       // its strings ring for long
           Bass,       // plucked
           Bell)       // small, of glass

struct Tone {
    float frequency = 440;
    float seconds = 1;    // until the key is released; strings and bells ring on
    float loudness = 1;   // loud reeds and strings also sound brighter
    unsigned number = 0;  // varies the sound of strings, so that no two strokes are the same
};

constexpr int songRate = 44100;

// Returns interleaved stereo samples.
std::vector<float> Play(Instrument instrument, const Tone& tone);
