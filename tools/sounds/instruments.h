// What songs are played on.
#pragma once
#include "foundation/records/members.h"

#include <vector>

NAMED_ENUM(Instrument,
           Accordion,  // two reeds that beat against each other
           Bellows,    // the same instrument's low reeds, for chords: round and dark
           Guitar,     // soft strings
           Harp,       // they ring for long
           Bass,       // plucked
           Bell)       // small, of glass

struct Tone {
    float frequency = 440;
    float seconds = 1;    // until the key is let go; strings and bells ring on
    float loudness = 1;   // louder ones are brighter too
    unsigned number = 0;  // no two strokes are the same
};

constexpr int songRate = 44100;

// Both ears, by turns.
std::vector<float> Play(Instrument instrument, const Tone& tone);
