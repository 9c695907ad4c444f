// The clips of sound effects and music, and how they are played. Their files are in
// content/SoundEffects and content/Music. Other files refer to them by their path there, such as
// "board/land". Each file is loaded once, and never unloaded.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct ClipEntry {
    std::string audioClip;  // its path below content/sounds
    float volume = 1, randomWeight = 1;

    void Members(MemberList& m);
};

struct SoundAsset {
    std::vector<ClipEntry> audioData;
    int maxPool = 2;  // how many copies of the sound may play at the same time
    // At maxPool, skips a new copy instead of stopping the one nearest its end.
    bool ignoreAtMaxPoolSize = false;

    void Members(MemberList& m);
    void OnMembersRead();  // loads short clips now, not when they are first played
};

NAMED_ENUM(PitchMode,
           Multiplier,  // relative to the clip's own pitch
           Tonal)       // 1 is the clip's own pitch, 2 a semitone higher

struct SoundEffectAsset : SoundAsset {
    static constexpr const char* folder = "SoundEffects/";
    float cooldown = 0;  // seconds before it can be played again
    float pitchVariance = 0, pitchForAllVariations = 1;
    float sequentialPitch = 0;  // added to the pitch with each step of PlaySequential
    PitchMode pitchMode = PitchMode::Multiplier;
    float lowerVolumePerPlayingSound = 0;  // for each sound that is already playing

    std::string EffectName() const;
    void Members(MemberList& m);
};

// Plays its next clip each time it starts.
struct MusicAsset : SoundAsset {
    static constexpr const char* folder = "Music/";
    std::string Name() const;
};

// A member that refers to a sound by its path, or is empty.
template <class Asset> struct NamedSound {
    std::string path;
    const Asset* asset = nullptr;

    operator const Asset*() const { return asset; }
};
using SoundEffect = NamedSound<SoundEffectAsset>;
using Music = NamedSound<MusicAsset>;

template <class Asset> std::string ToText(const NamedSound<Asset>& sound) { return sound.path; }
bool FromText(std::string_view path, SoundEffect& sound, MemberList& list);
bool FromText(std::string_view path, Music& music, MemberList& list);
