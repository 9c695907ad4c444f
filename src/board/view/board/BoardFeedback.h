// What all looks of a board may use to be heard and felt. VisualBoard has them; they are never
// missing, only silent.
#pragma once
#include "liveops/outreach/IHapticFeedback.h"

struct SoundEffectAsset;

struct IGameBoardSoundPlayer {
    virtual ~IGameBoardSoundPlayer() = default;
    virtual void Play(const SoundEffectAsset* sound) = 0;  // nothing, when there is none
};

struct IHapticFeedbackContainer {
    virtual ~IHapticFeedbackContainer() = default;
    virtual IHapticFeedback* GetHapticFeedback() const = 0;
};

struct NullSoundPlayer final : IGameBoardSoundPlayer {
    void Play(const SoundEffectAsset*) override {}
};

struct NullHapticFeedback final : IHapticFeedback {
    void StartHapticFeedback(HapticFeedbackType) override {}
    void BlockFeedbackForSeconds(float) override {}
    bool IsDeviceSupported() const override { return false; }
};
