// What other modules add to the list of tasks: steps of their own, and buttons.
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
    // Shows the task that was done last. Wait until it has ended before showing something else.
    virtual const Fiber& AnimateLastCompletedTaskFiber() const = 0;
    // Closes the list at once when all handlers have run.
    virtual void SetCloseView(bool closeView) = 0;
};

struct IChooseTaskFlowHandler {
    virtual ~IChooseTaskFlowHandler() = default;
    virtual void Initialize(IChooseTaskFlowContext& context) = 0;  // the view isn't shown yet
    virtual Routine FlowStarted(std::shared_ptr<IChooseTaskFlowContext> context) = 0;  // it is
};

struct IChooseTaskFlowHandlerRegistry {
    virtual ~IChooseTaskFlowHandlerRegistry() = default;
    virtual void Register(IChooseTaskFlowHandler& handler) = 0;
    virtual const std::vector<IChooseTaskFlowHandler*>& Handlers() const = 0;
};

struct IChooseTaskButton {
    virtual ~IChooseTaskButton() = default;
    Event<> Clicked;
    virtual Image* CostIcon() const = 0;  // both may be none
    virtual Node* Root() const = 0;
};

struct IChooseTaskButtonFactoryContext {
    virtual ~IChooseTaskButtonFactoryContext() = default;
    virtual Node& TaskArea() const = 0;
    // The list closes, then this is called.
    virtual void CloseFlow(std::function<void()> flowClosed) = 0;
};

struct IChooseTaskButtonFactory {
    virtual ~IChooseTaskButtonFactory() = default;
    // A button of its own for this task, or none for the usual one. It belongs to its node.
    virtual IChooseTaskButton* TryCreateTaskButton(const StoryTaskData& task, ITaskTree& taskTree,
                                                   Node& parent) = 0;
    // These keep the context as long as their buttons need it.
    virtual void CreateCustomButtons(std::shared_ptr<IChooseTaskButtonFactoryContext> context) = 0;
    virtual void CreateLastCompletedButton(
        std::shared_ptr<IChooseTaskButtonFactoryContext> context) = 0;
    virtual Routine AnimateLastCompletedButton() = 0;
};

struct IChooseTaskButtonFactoryRegistry {
    virtual ~IChooseTaskButtonFactoryRegistry() = default;
    virtual void Register(IChooseTaskButtonFactory& factory) = 0;
};
