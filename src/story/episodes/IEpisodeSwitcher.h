// Gets the player's episode ready: its content is downloaded and loaded.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct ILoadingProgressTracker;

struct IEpisodeSwitcher {
    virtual ~IEpisodeSwitcher() = default;
    // Makes the trackers that tell how far Boot has come.
    virtual std::shared_ptr<ILoadingProgressTracker> DownloadTracker() = 0;
    virtual std::shared_ptr<ILoadingProgressTracker> SwitcherTracker() = 0;
    virtual Routine Boot() = 0;
};
