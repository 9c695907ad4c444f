/*
 * Two services without state: one measures progress through a tree, and the other sorts tasks by
 * place. Neither uses the other.
 */
#pragma once
#include "ITaskTree.h"
#include "StoryTaskType.h"
#include "TaskProgress.h"

struct TaskProgressionCalculator final : ITaskProgressionCalculator {
    TaskProgressionResult Calculate(const ITaskTree& taskTree) const override;
};

struct StoryTaskTypeProvider final : IStoryTaskTypeProvider {
    StoryTaskType GetTaskType(const StoryTaskData& task) const override;
};
