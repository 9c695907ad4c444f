// Sounds and haptic feedback for everything on a board. VisualBoard provides both. They are never
// missing, but may do nothing.
#pragma once
#include "liveops/outreach/IHapticFeedback.h"

struct SoundEffectAsset;

struct IGameBoardSoundPlayer {
    virtual ~IGameBoardSoundPlayer() = default;
    virtual void Play(const SoundEffectAsset* sound) = 0;  // ignores null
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
