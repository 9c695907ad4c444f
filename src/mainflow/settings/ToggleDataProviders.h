// The switches on the settings screen.
#pragma once
#include "IToggleDataProvider.h"

struct IAudioSettings;
struct IGameBoardClientSettings;
struct IHapticFeedback;
struct IHapticFeedbackSettings;

// The state lives in the audio settings. A change made there directly shows up in the next
// IsActive, but only SetActive raises IsActiveChanged.
class MusicToggleDataProvider final : public IToggleDataProvider {
public:
    explicit MusicToggleDataProvider(IAudioSettings& settings) : settings_(settings) {}
    bool IsActive() const override;
    void SetActive(bool active) override;

private:
    // Held by reference, so the settings must outlive the provider.
    IAudioSettings& settings_;
};

// Has the same settings object type as the music switch, but goes through the calls for sound
// effects.
class SoundToggleDataProvider final : public IToggleDataProvider {
public:
    explicit SoundToggleDataProvider(IAudioSettings& settings) : settings_(settings) {}
    bool IsActive() const override;
    void SetActive(bool active) override;

private:
    IAudioSettings& settings_;
};

// Vibrates once when it is switched on.
class HapticToggleDataProvider final : public IToggleDataProvider {
public:
    HapticToggleDataProvider(IHapticFeedbackSettings& settings, IHapticFeedback& hapticFeedback)
        : settings_(settings), hapticFeedback_(hapticFeedback) {}
    bool IsActive() const override;
    void SetActive(bool active) override;

private:
    IHapticFeedbackSettings& settings_;
    // Plays no part in the state: IsActive asks settings_ alone.
    IHapticFeedback& hapticFeedback_;
};

// A call that wouldn't change the value is ignored, so IsActiveChanged from here follows a real
// change.
class HintToggleDataProvider final : public IToggleDataProvider {
public:
    explicit HintToggleDataProvider(IGameBoardClientSettings& settings) : settings_(settings) {}
    bool IsActive() const override;
    void SetActive(bool active) override;

private:
    IGameBoardClientSettings& settings_;
};
