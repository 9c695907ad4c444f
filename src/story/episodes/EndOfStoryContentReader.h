#pragma once
#include "IEndOfStory.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/tasks/model/ITaskEndOfContent.h"

// The story has ended if only special episodes are left.
class EndOfStoryContentReader final : public IEndOfStoryContentReader,
                                      public ITaskEndOfContentProvider {
public:
    EndOfStoryContentReader(const IEpisodeProgressionModel& episodeProgressionModel,
                            ITaskEndOfContentProviderRegistry& taskEndOfContentProviderRegistry)
        : episodeProgressionModel_(episodeProgressionModel) {
        taskEndOfContentProviderRegistry.Register(*this);
    }

    bool IsAtEndOfStoryContent() const override {
        return !episodeProgressionModel_.GetProgression()->TryGetNextPlayableEpisode();
    }
    bool IsEndOfContent() const override { return IsAtEndOfStoryContent(); }

private:
    const IEpisodeProgressionModel& episodeProgressionModel_;
};
