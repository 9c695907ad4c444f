// The player's switches for music and for sounds. They hold until they are changed, also after a
// restart. What players of sounds go by is ISoundLevels.
#pragma once
#include "foundation/events/event.h"

struct IAudioSettings {
    virtual ~IAudioSettings() = default;
    Event<> MusicOn, MusicOff, SoundEffectsOn, SoundEffectsOff;  // Load raises one of each

    virtual bool IsAllowedToPlaySoundEffects() const = 0;
    virtual void SetAllowedToPlaySoundEffects(bool allowed) = 0;
    virtual bool IsAllowedToPlayMusic() const = 0;
    virtual void SetAllowedToPlayMusic(bool allowed) = 0;
    virtual void Load() = 0;
    virtual void Save() = 0;
};
