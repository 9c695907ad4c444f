// Describes a piece of music: voices that play phrases, and the order of the phrases. It's looped
// without a seam.
//
//   "mp 7*1.5 6*.5 7 | 8*2 0+2+3"
//
// is a phrase of two bars. The numbers are notes of the scale. Their length in beats follows the *,
// and is 1 if it's missing. Notes joined by + sound together, a dot is a rest, and ~ holds the last
// note. "pp p mp mf f ff" set the loudness of what follows.
#pragma once
#include "foundation/records/members.h"
#include "instruments.h"

#include <map>

struct SongVoice {
    Instrument instrument = Instrument::Guitar;
    float volume = 1;
    float side = 0;     // -1 is left, 1 right
    float room = 0.3f;  // how much reverberation it gets

    void Members(MemberList& m);
};

struct SongRecipe {
    float tempo = 90;  // beats in a minute
    int beatsInBar = 3;
    float peak = 0.5f;
    std::map<std::string, SongVoice> voices;
    std::map<std::string, std::map<std::string, std::string>> phrases;  // the notes of each voice
    std::vector<std::string> order;  // the phrases in "Waltz+Tune" sound together

    void Members(MemberList& m);
    // Returns interleaved stereo samples. Throws an error if phrases don't fit together.
    std::vector<float> Play() const;
};
