// In which episode the player is, and which are behind him.
#pragma once
#include "foundation/events/event.h"

#include <string>

struct Episode;

struct IEpisodeModel {
    virtual ~IEpisodeModel() = default;
    // Whoever switches raises these two: before the new id, and when all of it has been loaded.
    Event<> EpisodeSwitchingStarted, CurrentEpisodeChanged;
    Event<const std::string& /*episodeId*/> EpisodeCompleted;

    virtual const Episode* CurrentEpisode() const = 0;  // none before the first one
    // Where the game begins the next time: on another device the player may have gone on.
    virtual const Episode* StoredEpisode() const = 0;
    virtual const Episode* GetEpisodeFromId(std::string_view id) const = 0;  // or none
    virtual const std::string& GetCurrentEpisodeId() const = 0;

    // An episode that doesn't exist is an error. Nobody hears of it.
    virtual void SetCurrentEpisode(const Episode* episode) = 0;
    // One that doesn't exist leaves none. Neither saves.
    virtual void SetCurrentEpisodeId(std::string_view episodeId) = 0;

    virtual void CompleteEpisode(const std::string& episodeId) = 0;
    virtual void UncompleteEpisode(const std::string& episodeId) = 0;
    virtual bool IsEpisodeComplete(std::string_view episodeId) const = 0;
    virtual int GetCompletedIndex(std::string_view episodeId) const = 0;  // -1 if it isn't
    virtual int GetNumCompletedEpisodes() const = 0;
};
