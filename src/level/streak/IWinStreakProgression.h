// Changes the streak at the start and the end of an attempt.
#pragma once

struct ILevelInfo;

struct IWinStreakProgression {
    virtual ~IWinStreakProgression() = default;
    virtual void Reset(const ILevelInfo& levelInfo) = 0;  // the streak is at stake from here on
    virtual void NotifyOnLostProgression(const ILevelInfo& levelInfo) = 0;
    virtual void ProgressBasedOnLastReachedTier(const ILevelInfo& levelInfo) = 0;
};
