// Takes the player to an episode: downloads it, loads it and shows its place.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

class EpisodeDownloadLoadingProgressTracker;
class EpisodeSwitcherProgressTracker;

// Covers the screen during a switch.
struct IEpisodeSwitcherHandler {
    virtual ~IEpisodeSwitcherHandler() = default;
    virtual Routine PreSwitch(std::string episodeId) = 0;
    virtual Routine PostSwitch() = 0;
};

struct IEpisodeSwitcher {
    using DownloadTracker = std::shared_ptr<EpisodeDownloadLoadingProgressTracker>;
    using SwitcherTracker = std::shared_ptr<EpisodeSwitcherProgressTracker>;

    virtual ~IEpisodeSwitcher() = default;
    // Enters the normal episode in which the player was last, or the one where the story continues.
    virtual Routine Boot(DownloadTracker downloadLoadingProgress,
                         SwitcherTracker switcherProgressTracker) = 0;
    // Everything except the id may be null. If there's no such episode, nothing happens.
    virtual Routine SwitchEpisode(std::string newEpisodeId, IEpisodeSwitcherHandler* handler,
                                  DownloadTracker downloadLoadingProgress,
                                  SwitcherTracker switcherProgressTracker) = 0;
};
