// The player's progress in all episodes.
#pragma once
#include <set>
#include <string>
#include <vector>

struct Episode;

struct EpisodeProgressionResult {
    using Episodes = std::vector<const Episode*>;
    using Ids = std::set<std::string, std::less<>>;

    Episodes completedEpisodes;  // in the order of completion
    Episodes currentEpisodes;    // begun; like lockedEpisodes, in the order of play
    Episodes lockedEpisodes;     // including those that could begin now
    Episodes specialEpisodes;    // all of them; begun or completed ones are also above
    Ids completedEpisodesIds, currentEpisodesIds, lockedEpisodesIds, specialEpisodesIds;

    Episodes IterateAll() const {
        Episodes all = completedEpisodes;
        all.insert(all.end(), currentEpisodes.begin(), currentEpisodes.end());
        all.insert(all.end(), lockedEpisodes.begin(), lockedEpisodes.end());
        return all;
    }
    Episodes IterateAllExceptSpecials() const;
    const Episode* TryGetNthEpisode(int count) const;  // from 1, without the special ones
    const Episode* TryGetEpisodeFromId(std::string_view id) const;
    const Episode* TryGetPreviousCompletedEpisode() const;
    const Episode* TryGetNextPlayableEpisode() const;

    // False for lockedEpisodes, unless EpisodeCheats::allowAllEpisodes is set.
    bool IsEpisodeUnlocked(std::string_view id) const;
    bool IsEpisodeCompleted(std::string_view id) const;
    bool IsSpecialEpisode(const Episode& episode) const;
};
