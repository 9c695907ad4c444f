// What a sound effect is made of and how it is played. Written below content/SoundEffects; members
// of other files name it by its path there: land: "board/land".
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct ClipEntry {
    std::string audioClip;  // by its path below content/sounds
    float volume = 1, randomWeight = 1;

    void Members(MemberList& m);
};

struct SoundAsset {
    std::vector<ClipEntry> audioData;
    int maxPool = 2;  // how often it is heard at one time
    bool ignoreAtMaxPoolSize =
        false;  // then: nothing new is heard, or the one nearest its end goes

    void Members(MemberList& m);
};

NAMED_ENUM(PitchMode,
           Multiplier,  // of the clip's own pitch
           Tonal)       // 1 is the clip's own pitch, 2 a semitone higher

struct SoundEffectAsset : SoundAsset {
    float cooldown = 0;  // seconds in which its player doesn't play it again
    float pitchVariance = 0, pitchForAllVariations = 1;
    float sequentialPitch = 0;  // added with each step of PlaySequential
    PitchMode pitchMode = PitchMode::Multiplier;
    float lowerVolumePerPlayingSound = 0;  // for each other sound that is heard

    void Members(MemberList& m);
    void OnMembersRead();  // its clips are read with it, not when they are needed
};

// A member that names one, or nothing.
struct SoundEffect {
    std::string path;
    const SoundEffectAsset* asset = nullptr;

    operator const SoundEffectAsset*() const { return asset; }
};

inline std::string ToText(const SoundEffect& sound) { return sound.path; }
bool FromText(std::string_view path, SoundEffect& sound, MemberList& list);
