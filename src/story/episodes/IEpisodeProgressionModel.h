// Which episodes are behind the player, and which come.
#pragma once
#include <optional>
#include <string>

struct IEpisodeProgressionModel {
    virtual ~IEpisodeProgressionModel() = default;
    virtual std::optional<std::string> GetNextPlayableEpisode() const = 0;  // its id
};
