// Lets other modules add steps and buttons to the list of tasks.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Fiber;
class Image;
class Node;
struct ITaskTree;
struct StoryTaskData;

struct IChooseTaskFlowContext {
    virtual ~IChooseTaskFlowContext() = default;
    virtual ITaskTree& TaskTree() const = 0;
    virtual const std::vector<std::string>& LastCompletedTaskIds() const = 0;
    // Animates the last completed task. Wait until it has ended before you show anything else.
    virtual const Fiber& AnimateLastCompletedTaskFiber() const = 0;
    // If true, the list closes as soon as all handlers have run.
    virtual void SetCloseView(bool closeView) = 0;
};

struct IChooseTaskFlowHandler {
    virtual ~IChooseTaskFlowHandler() = default;
    virtual void Initialize(IChooseTaskFlowContext& context) = 0;  // before the list is shown
    // Called once the list is shown. If your handler waits, GiveTaskRewardsHandler must be
    // registered before it, otherwise presents are lost if the game ends meanwhile.
    virtual Routine FlowStarted(std::shared_ptr<IChooseTaskFlowContext> context) = 0;
};

struct IChooseTaskFlowHandlerRegistry {
    virtual ~IChooseTaskFlowHandlerRegistry() = default;
    virtual void Register(IChooseTaskFlowHandler& handler) = 0;
    virtual const std::vector<IChooseTaskFlowHandler*>& Handlers() const = 0;
};

struct IChooseTaskButton {
    virtual ~IChooseTaskButton() = default;
    Event<> Clicked;
    virtual Image* CostIcon() const = 0;  // this and Root may be null
    virtual Node* Root() const = 0;
};

struct IChooseTaskButtonFactoryContext {
    virtual ~IChooseTaskButtonFactoryContext() = default;
    virtual Node& TaskArea() const = 0;
    // Closes the list, then calls flowClosed.
    virtual void CloseFlow(std::function<void()> flowClosed) = 0;
};

struct IChooseTaskButtonFactory {
    virtual ~IChooseTaskButtonFactory() = default;
    // A special button for this task, owned by its node, or null if the usual one will do. The
    // node's name must be the task's index in GetActiveTasks, otherwise Tasks.Play can't press the
    // button and never ends.
    virtual IChooseTaskButton* TryCreateTaskButton(const StoryTaskData& task, ITaskTree& taskTree,
                                                   Node& parent) = 0;
    // The factory must keep the context as long as its buttons need it.
    virtual void CreateCustomButtons(std::shared_ptr<IChooseTaskButtonFactoryContext> context) = 0;
    virtual void CreateLastCompletedButton(
        std::shared_ptr<IChooseTaskButtonFactoryContext> context) = 0;
    virtual Routine AnimateLastCompletedButton() = 0;
};

struct IChooseTaskButtonFactoryRegistry {
    virtual ~IChooseTaskButtonFactoryRegistry() = default;
    virtual void Register(IChooseTaskButtonFactory& factory) = 0;
};
