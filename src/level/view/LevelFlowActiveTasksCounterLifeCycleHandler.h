/*
 * Passes the same counter to each component that the lifecycle base class hands to
 * InitializeComponent. The counter is held by reference, so it must outlive this handler.
 */
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "level/flow/ILevelFlowNeighbours.h"

class LevelFlowActiveTasksCounterLifeCycleHandler
    : ComponentLifecycleHandler<IInjectLevelFlowActiveTasksCounter> {
public:
    explicit LevelFlowActiveTasksCounterLifeCycleHandler(
        ILevelFlowActiveTasksCounter& activeTasksCounter)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          activeTasksCounter_(activeTasksCounter) {}

private:
    void InitializeComponent(IInjectLevelFlowActiveTasksCounter& component) override {
        component.Inject(activeTasksCounter_);
    }
    ILevelFlowActiveTasksCounter& activeTasksCounter_;
};
