#include "EpisodeProgressionResult.h"

#include "Episode.h"
#include "EpisodeProgression.h"

#include <algorithm>

EpisodeProgressionResult::Episodes EpisodeProgressionResult::IterateAllExceptSpecials() const {
    Episodes episodes = IterateAll();
    std::erase_if(episodes, [this](const Episode* episode) { return IsSpecialEpisode(*episode); });
    return episodes;
}

const Episode* EpisodeProgressionResult::TryGetNthEpisode(int count) const {
    const Episodes episodes = IterateAllExceptSpecials();
    return count < 1 || count > int(episodes.size()) ? nullptr : episodes[std::size_t(count) - 1];
}

const Episode* EpisodeProgressionResult::TryGetEpisodeFromId(std::string_view id) const {
    const Episodes episodes = IterateAll();
    const auto found = std::ranges::find(episodes, id, &Episode::id);
    return found == episodes.end() ? nullptr : *found;
}

const Episode* EpisodeProgressionResult::TryGetPreviousCompletedEpisode() const {
    return completedEpisodes.empty() ? nullptr : completedEpisodes.back();
}

const Episode* EpisodeProgressionResult::TryGetNextPlayableEpisode() const {
    for (const Episodes* const episodes : {&currentEpisodes, &lockedEpisodes})
        for (const Episode* const episode : *episodes)
            if (!IsSpecialEpisode(*episode)) return episode;
    return nullptr;
}

bool EpisodeProgressionResult::IsEpisodeUnlocked(std::string_view id) const {
    return EpisodeCheats::allowAllEpisodes || !lockedEpisodesIds.contains(id);
}

bool EpisodeProgressionResult::IsEpisodeCompleted(std::string_view id) const {
    return EpisodeCheats::allowAllEpisodes || completedEpisodesIds.contains(id);
}

bool EpisodeProgressionResult::IsSpecialEpisode(const Episode& episode) const {
    return specialEpisodesIds.contains(episode.id);
}
