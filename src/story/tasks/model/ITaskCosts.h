// The prices of tasks, in the currency of their episode.
#pragma once
#include "economy/grants/GameItemId.h"

#include <optional>

struct Episode;
struct ITaskTree;
struct StoryTaskData;

struct ITaskCostCalculator {
    virtual ~ITaskCostCalculator() = default;
    // Empty if the task plays by itself, or if there is no episode.
    virtual std::optional<GameItemAmount> TryGetCostFromTask(const Episode* episode,
                                                             const StoryTaskData& task) const = 0;
};

struct ITaskTreeCostCalculator {
    virtual ~ITaskTreeCostCalculator() = default;
    virtual GameItemAmount CalculateTotalCost(const Episode& episode,
                                              const ITaskTree& taskTree) const = 0;
    virtual GameItemAmount CalculateTotalCompletedCost(const Episode& episode,
                                                       const ITaskTree& taskTree) const = 0;
};
