// Stands in until there are tasks: none can be paid for.
#pragma once
#include "level/flow/ILevelFlowNeighbours.h"

struct NoTasks : ILevelFlowTaskInitializer, ILevelFlowActiveTasksCounter {
    void InitializeTaskFlow() override {}
    int GetActiveTasks() const override { return 0; }
};
