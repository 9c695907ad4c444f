// The part of the story in which the player is.
#pragma once
#include <string>

struct IEpisodeModel {
    virtual ~IEpisodeModel() = default;
    virtual std::string CurrentEpisodeId() const = 0;  // "Wrenna"
};
