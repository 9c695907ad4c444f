// Where the player was before he went into a special episode.
#pragma once
#include <optional>
#include <string>

struct ILastNonSpecialEpisodeInHistoryFinder {
    virtual ~ILastNonSpecialEpisodeInHistoryFinder() = default;
    virtual std::optional<std::string> TryFindEpisodeId() const = 0;
};
