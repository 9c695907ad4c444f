// How many lives there are, and when the next one comes.
#pragma once
#include "economy/items/IInventoryService.h"

struct LivesChangedInfo {
    int currentLives = 0, maxLives = 0;
    int lifeRegenerationTime = 0;  // seconds from one to the next, not what is left of them
};

// Before boot has completed the most is 0, and no life comes back.
struct ILivesManager {
    virtual ~ILivesManager() = default;
    Event<const LivesChangedInfo&> LivesChanged;
    Event<int> FilledUpByLoggingIn;
    Event<> LifeWasRegenerated;

    virtual int LifeRegenerationMaxCount() const = 0;  // lives above it stay until they are spent
    virtual bool HasUnlimitedLives() const = 0;
    virtual bool IsOutOfLives() const = 0;
    virtual void UseLifeIfNotUnlimited(AnalyticsTag analyticsTag) = 0;
    virtual int GetTimeLeftForInfiniteLives() const = 0;  // seconds, as below
    virtual int GetRegenerationTimeLeft() const = 0;      // 0 when none comes
};
