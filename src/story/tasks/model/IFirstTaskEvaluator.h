// The task with which an episode begins, and the first one that can be chosen: it is a present,
// except in the story's very first episode, of which no task is the first one.
#pragma once
#include <string_view>

struct IFirstTaskEvaluator {
    virtual ~IFirstTaskEvaluator() = default;
    virtual bool IsTaskIdFirst(std::string_view taskId) = 0;
    virtual bool IsTaskIdFirstPlayableTask(std::string_view taskId) = 0;
    virtual bool IsCurrentTaskFirstPlayableTask() = 0;          // it is open now
    virtual bool IsFirstTaskFromCurrentEpisodeCompleted() = 0;  // of any episode
};
