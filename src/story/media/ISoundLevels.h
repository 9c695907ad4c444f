// Tells code that plays sounds what is allowed, and how loud the music is right now.
#pragma once
#include "foundation/events/event.h"

struct ISoundLevels {
    virtual ~ISoundLevels() = default;
    Event<> MusicOn, MusicOff;

    virtual bool IsAllowedToPlaySoundEffects() const = 0;
    virtual bool IsAllowedToPlayMusic() const = 0;  // true if switched on and not silenced

    // A factor from 0 to 1. It's lowered while something else should be heard.
    virtual float MusicVolume() const = 0;
    virtual void SetMusicVolume(float volume) = 0;

    // Silences the music during an ad or a video. This is never saved, and the player's switch
    // stays as it is.
    virtual void SetMusicSilenced(bool silenced) = 0;
};

// Films mix music and effects, so they're only heard if both are allowed.
inline bool AreFilmsAudible(const ISoundLevels& levels) {
    return levels.IsAllowedToPlayMusic() && levels.IsAllowedToPlaySoundEffects();
}
