// The way from the list of tasks to a task that is done.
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
    virtual void InitializeTaskFlow() = 0;  // for the present episode, unless one is under way
};
