// Special levels with a video. While one waits for the player, it comes before the main levels.
#pragma once
#include "foundation/events/event.h"

#include <memory>
#include <string>

struct ILevelAsset;

struct IVideoMatchLevels {
    virtual ~IVideoMatchLevels() = default;
    Event<> VideoMatchLevelWasFinished;
    virtual bool HasAvailableLevel() const = 0;
    virtual std::string PlayFlowIdentifier() const = 0;  // see PlayFlowIdentifiers
    virtual void GlobalEnable(bool enabled) = 0;  // for the rest of the run
};

struct IVideoMatchLevelsAssets {
    virtual ~IVideoMatchLevelsAssets() = default;
    virtual bool HasAvailableAssets() const = 0;  // they are on this machine
    virtual std::shared_ptr<const ILevelAsset> GetLevelAsset() const = 0;
};
