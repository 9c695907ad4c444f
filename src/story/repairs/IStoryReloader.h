// For code that changes the story without completing tasks as a player would.
#pragma once

struct IStoryReloader {
    virtual ~IStoryReloader() = default;
    // Lists and counters are updated at once, the place after everything that is still being
    // unlocked.
    virtual void Reload() = 0;
    virtual bool IsBusy() const = 0;  // something is being unlocked or reloaded
};
