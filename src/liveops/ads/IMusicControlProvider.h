// Silences the music around an ad.
#pragma once

struct IMusicControlProvider {
    virtual ~IMusicControlProvider() = default;
    virtual void PauseMusic() = 0;
    virtual void ResumeMusic() = 0;  // only what PauseMusic has silenced
    virtual bool IsAllowedToPlayMusic() const = 0;
};
