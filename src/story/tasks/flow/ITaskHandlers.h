// Lets other modules add to the buttons of tasks, and act when a chosen task is done.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

class Node;
struct ITaskTree;
struct StoryTaskData;

struct IChosenTaskCompletedHandler {
    virtual ~IChosenTaskCompletedHandler() = default;
    // Called after the task's price has been paid.
    virtual void HandleTaskCompleted(const std::string& taskTreeId, ITaskTree& taskTree,
                                     const std::string& taskId) = 0;
};

struct IChosenTaskCompletedHandlerRegistry {
    virtual ~IChosenTaskCompletedHandlerRegistry() = default;
    virtual void Register(IChosenTaskCompletedHandler& handler) = 0;
};

struct ITaskButtonHandler {
    virtual ~ITaskButtonHandler() = default;
    virtual void HandleChooseTaskButtonCreated(Node& widgetRoot, const StoryTaskData& storyTaskData,
                                               ITaskTree& taskTree) = 0;
    virtual void HandleLastCompletedWidget(Node& widgetRoot) = 0;
    virtual void HandleEpisodeCompletedWidget(Node& widgetRoot) = 0;
    virtual Routine RunAcquiredFlow(Node& widgetRoot) = 0;  // the player has chosen the task
};

struct ITaskButtonHandlerRegistry {
    virtual ~ITaskButtonHandlerRegistry() = default;
    virtual void Register(ITaskButtonHandler& handler) = 0;
};
