// How a sound effect becomes a sound: which of its clips, how loud and how high.
#pragma once
#include "AudioSourcePool.h"
#include "IManagedSoundEffectPlayer.h"
#include "foundation/random/noise.h"

#include <optional>

struct ISoundLevels;

// What all players share.
struct SoundEffectServices {
    const ISoundLevels& settings;
    AudioSourcePool pool;
    NoiseRNG random;  // of their own: others replay what the game's numbers have decided
};

class SoundEffectPlayer final : public ISoundEffectPlayer {
public:
    SoundEffectPlayer(SoundEffectServices& services, const SoundEffectAsset* sound)
        : services_(services), sound_(sound) {}

    const SoundClip* CurrentClip() const override;
    void Play() override;
    void PlaySequential() override;
    void Stop() override;

private:
    bool IsCoolingDown();
    float NextPitch();

    SoundEffectServices& services_;
    const SoundEffectAsset* sound_;
    std::shared_ptr<SoundSource> source_;
    int sequentialStep_ = -1;
    std::optional<double> lastPlayed_;
};

class ManagedSoundEffectPlayer final : public IManagedSoundEffectPlayer {
public:
    explicit ManagedSoundEffectPlayer(ISoundLevels& settings)
        : services_{settings, {}, NoiseRNG()} {}
    std::shared_ptr<ISoundEffectPlayer> Play(const SoundEffectAsset* sound) override;

private:
    SoundEffectServices services_;
};
