// For those who change the story from outside, without anybody doing a task.
#pragma once

struct IStoryReloader {
    virtual ~IStoryReloader() = default;
    // Lists and counters follow at once, the place when all that is to be unlocked has been.
    virtual void Reload() = 0;
    virtual bool IsBusy() const = 0;  // somebody unlocks or reloads
};
