#pragma once
#include "IEndOfStory.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"

class EndOfStoryContentReader : public IEndOfStoryContentReader {
public:
    explicit EndOfStoryContentReader(const IEpisodeProgressionModel& episodeProgressionModel)
        : episodeProgressionModel_(episodeProgressionModel) {}

    bool IsAtEndOfStoryContent() const override {
        return !episodeProgressionModel_.GetProgression()->TryGetNextPlayableEpisode();
    }

private:
    const IEpisodeProgressionModel& episodeProgressionModel_;
};
