// How a sound is made: a few layers of tones and noise, each with a shape in time. Pitches are
// steps of one scale of five notes, so that whatever sounds together fits together.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <vector>

NAMED_ENUM(Wave,
           Sine,   // soft and round
           Pluck,  // a string or a wooden bar
           Bell,   // a small one, of glass
           Noise)  // around its note: cloth, air, dust

struct SoundLayer {
    Wave wave = Wave::Sine;
    float note = 0;               // steps above middle C; five are an octave
    std::optional<float> toNote;  // it glides there
    float width = 0.5f;           // of noise: near 0 it whistles, at 1 it rushes
    float start = 0, rise = 0.004f, hold = 0, fade = 0.2f;  // seconds
    float volume = 1;                                       // among the layers

    float End() const { return start + rise + hold + fade; }
    void Members(MemberList& m);
};

struct SoundRecipe {
    static constexpr int rate = 44100;

    float peak = 0.5f;  // of the whole sound; many are heard together, so 0.8 is the most
    std::vector<SoundLayer> layers;

    void Members(MemberList& m);
    std::vector<float> Play() const;
};
