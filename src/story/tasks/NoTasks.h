// Stands in until there are tasks: none can be paid for.
#pragma once
#include "IActiveTaskCollection.h"
#include "level/flow/ILevelFlowNeighbours.h"

struct NoTasks : ILevelFlowTaskInitializer, ILevelFlowActiveTasksCounter, IActiveTaskCollection {
    void InitializeTaskFlow() override {}
    int GetActiveTasks() const override { return 0; }
    int CountAffordableActiveTasks(int) const override { return 0; }
    bool HasAnyActiveAutomaticTasks() const override { return false; }
};
