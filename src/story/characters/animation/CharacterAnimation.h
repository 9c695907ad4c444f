// An animation of a person, which is played by name, and how to play it.
#pragma once
#include "foundation/records/members.h"

#include <compare>
#include <string>
#include <vector>

// Layers of the person's skeleton: the body, and the face over it. The next layer is taken, because
// CharacterAnimator.cpp moves the lips on it.
NAMED_ENUM(CharacterAnimationLayer, Primary, Secondary)

struct CharacterAnimation {
    std::string AnimationName;
    std::string MainClipName;
    std::string InClipName, OutClipName;  // play before and after the main clip; may be empty
    bool IsFaceLayer = false;
    bool MainClipIsLooping = false;  // repeats until replaced, unless customDuration is set

    std::vector<std::string> AllClipNames() const;  // main, in and out, unless they are empty
    void Members(MemberList& m);
    auto operator<=>(const CharacterAnimation&) const = default;
};

struct AnimationPlayback {
    float layerWeight = 1;
    bool allowInAnimation = true;
    // Plays the out clip before the next animation, but not before the idle one.
    bool allowOutAnimation = true;
    float speedMultiplier = 1;
    float crossFadeDuration = 0;  // seconds
    float customDuration = 0;     // seconds of the clip; 0: all of it (a loop: until replaced)
};
