// Which level would start now.
#pragma once
#include "ILevelInfo.h"
#include "foundation/events/event.h"

struct ILevelInfoFetcher {
    virtual ~ILevelInfoFetcher() = default;
    virtual bool CanFetchLevelInfo() const = 0;
    // The same object until something changes the answer. Null when there is no level to play.
    virtual std::shared_ptr<ILevelInfo> GetInfoForCurrentAvailableLevel() = 0;
};

struct ILevelInfoFetcherRegistry {
    virtual ~ILevelInfoFetcherRegistry() = default;
    virtual void Register(ILevelInfoFetcher& fetcher) = 0;  // the first that can answer does
};

// The same for screens that offer the next level.
struct IAvailableLevelPlayingContext {
    virtual ~IAvailableLevelPlayingContext() = default;
    Event<const LevelPlayingContext&> ContextChanged;
    virtual LevelPlayingContext GetContextForNextAvailableLevel() = 0;
    virtual void UpdateContext() = 0;  // something outside has changed the answer
};
