// What players of sounds go by: whether anything may be heard, and how loud music is right now.
#pragma once
#include "foundation/events/event.h"

struct ISoundLevels {
    virtual ~ISoundLevels() = default;
    Event<> MusicOn, MusicOff;

    virtual bool IsAllowedToPlaySoundEffects() const = 0;
    virtual bool IsAllowedToPlayMusic() const = 0;  // the player's switch is on, and no silence

    // A factor from 0 to 1, for the moments in which something else is to be heard.
    virtual float MusicVolume() const = 0;
    virtual void SetMusicVolume(float volume) = 0;

    // For as long as an ad or a video is heard. It never outlives the program, and the player's
    // switch stays where it is.
    virtual void SetMusicSilenced(bool silenced) = 0;
};

// A film has music and sounds in one: it's heard by players who want both.
inline bool AreFilmsHeard(const ISoundLevels& levels) {
    return levels.IsAllowedToPlayMusic() && levels.IsAllowedToPlaySoundEffects();
}
