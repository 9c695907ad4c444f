// Describes how a sound is made: a few layers of tones and noise, each with its own volume curve.
// Pitches are steps of a scale of five notes, so that all sounds go together.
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
    std::optional<float> toNote;  // the sound glides to this note
    float width = 0.5f;           // of noise: near 0 it whistles, at 1 it rushes
    float start = 0, rise = 0.004f, hold = 0, fade = 0.2f;  // seconds
    float volume = 1;                                       // relative to the other layers

    float End() const { return start + rise + hold + fade; }
    void Members(MemberList& m);
};

struct SoundRecipe {
    static constexpr int rate = 44100;

    float peak = 0.5f;  // of the whole sound; keep it below 0.8, because many are heard together
    std::vector<SoundLayer> layers;

    void Members(MemberList& m);
    std::vector<float> Play() const;
};
