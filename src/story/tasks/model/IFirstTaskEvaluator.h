// Recognises the first task of an episode, and the first one that the player can choose, which is
// free. In the story's very first episode, no task counts as either.
#pragma once
#include <string_view>

struct IFirstTaskEvaluator {
    virtual ~IFirstTaskEvaluator() = default;
    virtual bool IsTaskIdFirst(std::string_view taskId) = 0;
    virtual bool IsTaskIdFirstPlayableTask(std::string_view taskId) = 0;
    virtual bool IsCurrentTaskFirstPlayableTask() = 0;          // it's open now
    virtual bool IsFirstTaskFromCurrentEpisodeCompleted() = 0;  // also works in the first episode
};
