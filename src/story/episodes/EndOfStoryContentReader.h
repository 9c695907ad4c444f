#pragma once
#include "IEndOfStory.h"
#include "IEpisodeProgressionModel.h"

class EndOfStoryContentReader : public IEndOfStoryContentReader {
public:
    explicit EndOfStoryContentReader(const IEpisodeProgressionModel& episodeProgressionModel)
        : episodeProgressionModel_(episodeProgressionModel) {}

    bool IsAtEndOfStoryContent() const override {
        return !episodeProgressionModel_.GetNextPlayableEpisode();
    }

private:
    const IEpisodeProgressionModel& episodeProgressionModel_;
};
