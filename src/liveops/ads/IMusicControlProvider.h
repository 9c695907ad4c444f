// Silences the music while an ad plays.
#pragma once

struct IMusicControlProvider {
    virtual ~IMusicControlProvider() = default;
    virtual void PauseMusic() = 0;
    virtual void ResumeMusic() = 0;  // only if PauseMusic stopped it
    virtual bool IsAllowedToPlayMusic() const = 0;
};
