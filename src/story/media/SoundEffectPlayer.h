// Plays a sound effect: chooses one of its clips, and works out its volume and pitch.
#pragma once
#include "IManagedSoundEffectPlayer.h"

struct SoundServices;
class SoundSource;

class SoundEffectPlayer final : public ISoundEffectPlayer {
public:
    SoundEffectPlayer(SoundServices& services, const SoundEffectAsset& sound)
        : services_(services), sound_(sound) {}

    const SoundClip* CurrentClip() const override;
    void Play() override;
    void PlaySequential() override;
    void Stop() override;

private:
    bool IsCoolingDown() const;
    float NextPitch();

    SoundServices& services_;
    const SoundEffectAsset& sound_;
    std::shared_ptr<SoundSource> source_;
    int sequentialStep_ = -1;
};
