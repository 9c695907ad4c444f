// All episodes that there are. Those who look for one take the first that fits.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <vector>

struct Episode;

struct IEpisodeDatabase {
    virtual ~IEpisodeDatabase() = default;
    virtual const std::vector<Episode>& Episodes() const = 0;
};

struct IEpisodeDatabaseManager {
    virtual ~IEpisodeDatabaseManager() = default;
    Event<> DownloadCompleted;  // each time: what was made from the episodes is to be made anew

    virtual Routine Download() = 0;
    virtual bool IsValid() const = 0;  // it has been loaded
};
