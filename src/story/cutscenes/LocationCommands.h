// Commands that list the places of the episode, and go to one of them.
#pragma once
#include "foundation/fibers/routine.h"

#include <span>
#include <string>

class Commands;
class CutsceneFactory;
struct IEpisodeModel;
struct ILocationSwitcher;
struct ISceneLoaderCache;
struct ISceneLoaderEvents;
struct Location;

// The constructor adds the commands, and the private methods do the work when one is called. The
// class owns none of the objects it refers to.
class LocationCommands {
public:
    LocationCommands(Commands& commands, const CutsceneFactory& cutsceneFactory,
                     const IEpisodeModel& episodeModel, const ILocationSwitcher& locationSwitcher,
                     ISceneLoaderCache& loaderCache, ISceneLoaderEvents& loaderEvents);

private:
    // A view into the current episode, valid no longer than the episode's list, and empty if
    // there's no episode.
    std::span<const Location> Locations() const;
    void Print() const;
    // Takes the id by value, because the routine goes on after the call has returned.
    Routine Switch(std::string place, bool useTransition);

    Commands& commands_;
    const CutsceneFactory& cutsceneFactory_;
    const IEpisodeModel& episodeModel_;
    const ILocationSwitcher& locationSwitcher_;
    ISceneLoaderCache& loaderCache_;
    ISceneLoaderEvents& loaderEvents_;
};
