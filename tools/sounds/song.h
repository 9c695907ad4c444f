// How a piece of music is written down: voices that play phrases, and the order in which these come
// back. It goes round without a seam.
//
//   "mp 7*1.5 6*.5 7 | 8*2 0+2+3"
//
// are notes of the scale with their beats, one where none is said, and bars between them. Notes
// with
// + sound together, a point is a rest. "pp p mp mf f ff" say how loud is what follows.
#pragma once
#include "foundation/records/members.h"
#include "instruments.h"

#include <map>

struct SongVoice {
    Instrument instrument = Instrument::Guitar;
    float volume = 1;
    float side = 0;     // -1 is left, 1 right
    float room = 0.3f;  // how much comes back from the walls

    void Members(MemberList& m);
};

struct SongRecipe {
    float tempo = 90;  // beats in a minute
    int beatsInBar = 3;
    float peak = 0.5f;
    std::map<std::string, SongVoice> voices;
    std::map<std::string, std::map<std::string, std::string>> phrases;  // the notes of each voice
    std::vector<std::string> order;  // "Waltz+Tune" are heard together

    void Members(MemberList& m);
    // Both ears by turns. Throws what doesn't fit together.
    std::vector<float> Play() const;
};
