// What sound effects and music are made of and how they are played. Written below
// content/SoundEffects and content/Music; members of other files name them by their path there:
// land: "board/land". There is one object for each, for ever.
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
    void OnMembersRead();  // its clips are read with it, not when they are needed
};

NAMED_ENUM(PitchMode,
           Multiplier,  // of the clip's own pitch
           Tonal)       // 1 is the clip's own pitch, 2 a semitone higher

struct SoundEffectAsset : SoundAsset {
    static constexpr const char* folder = "SoundEffects/";
    float cooldown = 0;  // seconds in which its player doesn't play it again
    float pitchVariance = 0, pitchForAllVariations = 1;
    float sequentialPitch = 0;  // added with each step of PlaySequential
    PitchMode pitchMode = PitchMode::Multiplier;
    float lowerVolumePerPlayingSound = 0;  // for each sound that is heard

    std::string EffectName() const;
    void Members(MemberList& m);
};

// Each start takes its next clip.
struct MusicAsset : SoundAsset {
    static constexpr const char* folder = "Music/";
    std::string Name() const;
};

// A member that names one by its path, or nothing.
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
