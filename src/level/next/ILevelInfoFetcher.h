// Finds the level that would start now.
#pragma once
#include "ILevelInfo.h"
#include "foundation/events/event.h"

struct ILevelInfoFetcher {
    virtual ~ILevelInfoFetcher() = default;
    virtual bool CanFetchLevelInfo() const = 0;
    // Returns the same object until the next level may have changed. Null if there is no level to
    // play.
    virtual std::shared_ptr<ILevelInfo> GetInfoForCurrentAvailableLevel() = 0;
};

struct ILevelInfoFetcherRegistry {
    virtual ~ILevelInfoFetcherRegistry() = default;
    virtual void Register(ILevelInfoFetcher& fetcher) = 0;  // the first one that can fetch is used
};

// The kind of the next level, for views with a play button.
struct IAvailableLevelPlayingContext {
    virtual ~IAvailableLevelPlayingContext() = default;
    Event<const LevelPlayingContext&> ContextChanged;
    virtual LevelPlayingContext GetContextForNextAvailableLevel() = 0;
    virtual void UpdateContext() = 0;  // call this if the next level may have changed
};
