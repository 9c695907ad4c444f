// Which episode the player is in, and which ones are completed.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct Episode;

struct IEpisodeModel {
    virtual ~IEpisodeModel() = default;
    // EpisodeSwitchingStarted is raised before the id changes, CurrentEpisodeChanged when the new
    // episode is loaded. The latter is also raised if the current episode may have new content, or
    // if its tasks were completed or reset without being played.
    Event<> EpisodeSwitchingStarted, CurrentEpisodeChanged;
    Event<const std::string& /*episodeId*/> EpisodeCompleted;

    // Null before the first one, or if the content doesn't have it.
    virtual const Episode* CurrentEpisode() const = 0;
    // The episode in which the game will start, unless it's a special one. It may have been changed
    // on another device.
    virtual const Episode* StoredEpisode() const = 0;
    virtual const Episode* GetEpisodeFromId(std::string_view id) const = 0;  // or null
    virtual const std::string& GetCurrentEpisodeId() const = 0;

    // Throws if the episode doesn't exist. Raises no event.
    virtual void SetCurrentEpisode(const Episode* episode) = 0;
    // If there is no such episode, no episode is current afterwards. Neither of these two functions
    // saves.
    virtual void SetCurrentEpisodeId(std::string_view episodeId) = 0;

    virtual void CompleteEpisode(const std::string& episodeId) = 0;
    virtual void UncompleteEpisode(const std::string& episodeId) = 0;
    virtual bool IsEpisodeComplete(std::string_view episodeId) const = 0;
    virtual int GetCompletedIndex(std::string_view episodeId) const = 0;  // -1 if not completed
    virtual int GetNumCompletedEpisodes() const = 0;
};
