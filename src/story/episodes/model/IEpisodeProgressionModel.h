// Which episodes the player has completed, and which ones are still to come.
#pragma once
#include "EpisodeProgressionResult.h"
#include "foundation/events/event.h"

#include <memory>
#include <optional>

struct IEpisodeProgressionModel {
    virtual ~IEpisodeProgressionModel() = default;
    Event<> ProgressionModelCacheCleared;

    // Returns the same object until EpisodeModelChanged is raised. Older objects don't change.
    virtual std::shared_ptr<const EpisodeProgressionResult> GetProgression() const = 0;
    virtual std::vector<const Episode*> GetNormalEpisodesInPlayableOrder() const = 0;
    // The episodes to download next: the locked ones of the first group that has any.
    virtual std::vector<std::string> GetNextEpisodesIds() const = 0;

    // True if the episode is in the first group, or if the group before its own is completed.
    virtual bool CanStartEpisode(std::string_view episodeId) const = 0;
    virtual bool IsEpisodeUnlocked(std::string_view episodeId) const = 0;  // begun, or could begin

    virtual int GetOrderedIndex(std::string_view episodeId) const = 0;  // of its group, or INT_MAX
    virtual void SortEpisodeIds(std::vector<std::string>& episodeIds) const = 0;
};

struct IEpisodeIndexGetter {
    virtual ~IEpisodeIndexGetter() = default;
    virtual std::optional<int> TryGetIndexFromEpisode(const Episode& episode) const = 0;
};
