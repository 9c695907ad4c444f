// Stands in until levels can lead to the tasks.
#pragma once
#include "level/flow/ILevelFlowNeighbours.h"

struct NoTasks : ILevelFlowTaskInitializer, ILevelFlowActiveTasksCounter {
    void InitializeTaskFlow() override {}
    int GetActiveTasks() const override { return 0; }
};
