// Stands in until there are special episodes, and a history of where the player was.
#pragma once
#include "ILastNonSpecialEpisodeInHistoryFinder.h"

struct NoSpecialEpisodes : ILastNonSpecialEpisodeInHistoryFinder {
    std::optional<std::string> TryFindEpisodeId() const override { return {}; }
};
