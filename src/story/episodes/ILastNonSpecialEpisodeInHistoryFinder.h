// Finds the episode in which the player was before entering a special one.
#pragma once
#include <optional>
#include <string>

struct ILastNonSpecialEpisodeInHistoryFinder {
    virtual ~ILastNonSpecialEpisodeInHistoryFinder() = default;
    virtual std::optional<std::string> TryFindEpisodeId() const = 0;
};
