// How many levels were won in a row, and what that is worth.
#pragma once

struct ILevelInfo;

struct IWinStreakProgression {
    virtual ~IWinStreakProgression() = default;
    virtual void Reset(const ILevelInfo& levelInfo) = 0;  // the player may lose it from here on
    virtual void NotifyOnLostProgression(const ILevelInfo& levelInfo) = 0;
    virtual void ProgressBasedOnLastReachedTier(const ILevelInfo& levelInfo) = 0;
};
