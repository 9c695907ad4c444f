// All episodes. If two share an id, the first one wins.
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
    Event<> DownloadCompleted;  // listeners must update everything that was made from the episodes

    virtual Routine Download() = 0;
    virtual bool IsValid() const = 0;  // whether a list has been loaded
};
