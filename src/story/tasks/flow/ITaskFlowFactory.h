// Creates the flow in which the player chooses a task from the list and does it.
#pragma once
#include <memory>

struct Episode;
struct IFlow;
struct ITaskTree;

struct ITaskFlowFactory {
    virtual ~ITaskFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateTaskFlow(std::shared_ptr<ITaskTree> taskTree,
                                                  const Episode& episode) = 0;
};

struct ITaskFlowInitializer {
    virtual ~ITaskFlowInitializer() = default;
    // Starts the flow for the current episode, unless it's already running.
    virtual void InitializeTaskFlow() = 0;
};
