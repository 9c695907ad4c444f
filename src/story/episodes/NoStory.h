// Stands in until there is a story. It isn't over: else every level would be one after its end.
#pragma once
#include "IEndOfStory.h"
#include "IEpisodeModel.h"
#include "IEpisodeProgressionModel.h"

struct NoStory : IEpisodeModel, IEpisodeProgressionModel, IEnoughStoryCurrencyReader {
    std::string CurrentEpisodeId() const override { return ""; }
    std::optional<std::string> GetNextPlayableEpisode() const override { return ""; }
    bool HasEnoughStoryCurrency() const override { return false; }
};
