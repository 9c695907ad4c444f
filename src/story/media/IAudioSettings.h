// The player's switches for music and sound effects, which are saved. Before you play a sound,
// check ISoundLevels instead.
#pragma once
#include "foundation/events/event.h"

struct IAudioSettings {
    virtual ~IAudioSettings() = default;
    Event<> MusicOn, MusicOff, SoundEffectsOn, SoundEffectsOff;  // Load raises one of each pair

    virtual bool IsAllowedToPlaySoundEffects() const = 0;
    virtual void SetAllowedToPlaySoundEffects(bool allowed) = 0;
    virtual bool IsAllowedToPlayMusic() const = 0;
    virtual void SetAllowedToPlayMusic(bool allowed) = 0;
    virtual void Load() = 0;
    virtual void Save() = 0;
};
