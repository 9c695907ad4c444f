// Leads the player into an episode: fetches it, loads it and puts him into its place.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

class EpisodeDownloadLoadingProgressTracker;
class EpisodeSwitcherProgressTracker;

// Whoever covers the screen meanwhile.
struct IEpisodeSwitcherHandler {
    virtual ~IEpisodeSwitcherHandler() = default;
    virtual Routine PreSwitch(std::string episodeId) = 0;
    virtual Routine PostSwitch() = 0;
};

struct IEpisodeSwitcher {
    using DownloadTracker = std::shared_ptr<EpisodeDownloadLoadingProgressTracker>;
    using SwitcherTracker = std::shared_ptr<EpisodeSwitcherProgressTracker>;

    virtual ~IEpisodeSwitcher() = default;
    // The episode in which the player was, or with which the story goes on.
    virtual Routine Boot(DownloadTracker downloadLoadingProgress,
                         SwitcherTracker switcherProgressTracker) = 0;
    // All but the id may be none. An episode that doesn't exist leaves the player where he is.
    virtual Routine SwitchEpisode(std::string newEpisodeId, IEpisodeSwitcherHandler* handler,
                                  DownloadTracker downloadLoadingProgress,
                                  SwitcherTracker switcherProgressTracker) = 0;
};
