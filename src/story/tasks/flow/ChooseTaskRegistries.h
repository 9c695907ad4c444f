// The handlers that add steps to the list of tasks, in the order of registration.
#pragma once
#include "IChooseTaskExtensions.h"

class ChooseTaskFlowHandlerRegistry final : public IChooseTaskFlowHandlerRegistry {
public:
    void Register(IChooseTaskFlowHandler& handler) override { handlers_.push_back(&handler); }
    const std::vector<IChooseTaskFlowHandler*>& Handlers() const override { return handlers_; }

private:
    std::vector<IChooseTaskFlowHandler*> handlers_;
};

// Passes calls on to all factories. The first one that has a button for a task creates it, and all
// of them may add buttons of their own.
class ChooseTaskButtonFactoryRegistry final : public IChooseTaskButtonFactoryRegistry,
                                              public IChooseTaskButtonFactory {
public:
    void Register(IChooseTaskButtonFactory& factory) override { factories_.push_back(&factory); }

    IChooseTaskButton* TryCreateTaskButton(const StoryTaskData& task, ITaskTree& taskTree,
                                           Node& parent) override;
    void CreateCustomButtons(std::shared_ptr<IChooseTaskButtonFactoryContext> context) override;
    void CreateLastCompletedButton(
        std::shared_ptr<IChooseTaskButtonFactoryContext> context) override;
    Routine AnimateLastCompletedButton() override;  // runs each factory in turn

private:
    std::vector<IChooseTaskButtonFactory*> factories_;
};
