// Plays the sound effects of the whole game.
#pragma once
#include "foundation/events/event.h"

#include <memory>

struct SoundClip;
struct SoundEffectAsset;

// Plays one effect, any number of times.
struct ISoundEffectPlayer {
    virtual ~ISoundEffectPlayer() = default;
    Event<const SoundEffectAsset&> EffectPlayed;  // raised when it begins

    virtual const SoundClip* CurrentClip() const = 0;  // null unless it's playing
    bool IsPlaying() const { return CurrentClip() != nullptr; }
    virtual void Play() = 0;
    // Raises the pitch by the asset's sequentialPitch with each call, and starts over after the
    // last step.
    virtual void PlaySequential() = 0;
    virtual void Stop() = 0;
};

struct IManagedSoundEffectPlayer {
    virtual ~IManagedSoundEffectPlayer() = default;

    // The result can be used to follow or stop the sound. If sound is null, the result is silent.
    virtual std::shared_ptr<ISoundEffectPlayer> Play(const SoundEffectAsset* sound) = 0;
};
