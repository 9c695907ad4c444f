#pragma once
#include <memory>

struct IFlow;
struct ITaskTree;
struct StoryTaskData;

struct IPlayCutsceneFlowFactory {
    virtual ~IPlayCutsceneFlowFactory() = default;
    // The flow plays the scene of a task and completes the task.
    virtual std::shared_ptr<IFlow> CreatePlayCutsceneFlow(std::shared_ptr<ITaskTree> taskTree,
                                                          const StoryTaskData& task,
                                                          int startCutsceneFromAction) = 0;
};
