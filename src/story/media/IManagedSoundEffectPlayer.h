// Plays the sound effects of the whole game.
#pragma once
#include "foundation/events/event.h"

#include <memory>

struct SoundClip;
struct SoundEffectAsset;

// Plays one effect, as often as it is asked to.
struct ISoundEffectPlayer {
    virtual ~ISoundEffectPlayer() = default;
    Event<const SoundEffectAsset&> EffectPlayed;  // it has begun

    virtual const SoundClip* CurrentClip() const = 0;  // none when it doesn't play
    bool IsPlaying() const { return CurrentClip() != nullptr; }
    virtual void Play() = 0;
    virtual void PlaySequential() = 0;  // each time higher, until the clips have had their turn
    virtual void Stop() = 0;
};

struct IManagedSoundEffectPlayer {
    virtual ~IManagedSoundEffectPlayer() = default;

    // The player is for those who want to know more of this sound. Without an asset it is silent.
    virtual std::shared_ptr<ISoundEffectPlayer> Play(const SoundEffectAsset* sound) = 0;
};
