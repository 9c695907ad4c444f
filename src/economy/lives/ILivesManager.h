// The player's lives, and the time until the next one comes back.
#pragma once
#include "economy/items/IInventoryService.h"

struct LivesChangedInfo {
    int currentLives = 0, maxLives = 0;
    int lifeRegenerationTime = 0;  // seconds between two lives, not the time left
};

// Until boot has completed, the maximum is 0 and no life comes back.
struct ILivesManager {
    virtual ~ILivesManager() = default;
    Event<const LivesChangedInfo&> LivesChanged;
    // Nothing raises these two. For lives that come back, use
    // IRegenerationItemService::RegenerationCompleted.
    Event<int> FilledUpByLoggingIn;
    Event<> LifeWasRegenerated;

    virtual int LifeRegenerationMaxCount() const = 0;  // lives above it stay until they are spent
    virtual bool HasUnlimitedLives() const = 0;
    virtual bool IsOutOfLives() const = 0;
    virtual void UseLifeIfNotUnlimited(AnalyticsTag analyticsTag) = 0;
    virtual int GetTimeLeftForInfiniteLives() const = 0;  // seconds
    virtual int GetRegenerationTimeLeft() const = 0;      // seconds, 0 if no life is due
};
