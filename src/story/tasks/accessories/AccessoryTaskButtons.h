// Adds accessory tasks to the list of tasks, to the cards that fly to the task button, and to the
// number on that button.
#pragma once
#include "AccessoryTaskFlow.h"
#include "engine/node/object.h"
#include "story/tasks/flow/IChooseTaskExtensions.h"
#include "story/tasks/view/IAffordableTaskCountWidgetProvider.h"
#include "story/tasks/view/ITaskCardFactory.h"

class ChooseTaskButton;
class LastCompletedTaskButton;
struct IUserSettings;
struct IViewFocusAnimatorController;

class AccessoryTaskFactory final : public IChooseTaskButtonFactory {
public:
    AccessoryTaskFactory(IAccessoryTaskRetriever& taskRetriever, IFlowStack& flowStack,
                         IAccessoryTaskFlowFactory& taskFlowFactory,
                         IViewFocusAnimatorController& viewFocusAnimatorController,
                         IChooseTaskButtonFactoryRegistry& registry)
        : taskRetriever_(taskRetriever),
          flowStack_(flowStack),
          taskFlowFactory_(taskFlowFactory),
          viewFocusAnimatorController_(viewFocusAnimatorController) {
        registry.Register(*this);
    }

    IChooseTaskButton* TryCreateTaskButton(const StoryTaskData&, ITaskTree&, Node&) override {
        return nullptr;
    }
    void CreateCustomButtons(std::shared_ptr<IChooseTaskButtonFactoryContext> context) override;
    void CreateLastCompletedButton(
        std::shared_ptr<IChooseTaskButtonFactoryContext> context) override;
    Routine AnimateLastCompletedButton() override;

private:
    void StartTask(IChooseTaskButtonFactoryContext& context, const AccessoryTask& task);

    IAccessoryTaskRetriever& taskRetriever_;
    IFlowStack& flowStack_;
    IAccessoryTaskFlowFactory& taskFlowFactory_;
    IViewFocusAnimatorController& viewFocusAnimatorController_;
    std::vector<Connection> clicked_;
    Ref<LastCompletedTaskButton> lastCompletedTaskButton_;
    std::optional<AccessoryTask> lastPlayedAccessoryTask_;  // until the list of tasks shows it
};

class AccessoryTaskCardFactory final : public ITaskCardFactory {
public:
    AccessoryTaskCardFactory(INewAccessoryTaskCollection& newAccessoryTaskCollection,
                             ITaskCardFactoryRegistry& registry)
        : newAccessoryTaskCollection_(newAccessoryTaskCollection) {
        registry.Register(*this);
    }
    bool HasNewCards() const override { return newAccessoryTaskCollection_.HasAnyNew(); }
    void CreateCards(TaskCardFactoryContext& context) override;

private:
    INewAccessoryTaskCollection& newAccessoryTaskCollection_;
};

// Counts all accessory tasks, because they're free. Their number can change when a look has been
// chosen, and when the player gets an accessory, even on another device.
class AffordableAccessoryTaskProvider final : public IAffordableTaskCountWidgetProvider {
public:
    AffordableAccessoryTaskProvider(IAccessoryTaskRetriever& accessoryTaskRetriever,
                                    IAccessoryTaskFlowEvents& flowEvents,
                                    ICustomizationItemsModel& customizationItemsModel,
                                    IChooseCustomizationFlowEvents& customizationFlowEvents,
                                    IUserSettings& userSettings,
                                    IAffordableTaskCountWidgetProviderFactory& registry);
    void Count(AffordableTaskCountWidgetProviderContext& context) const override {
        context.amount += accessoryTaskRetriever_.CountAvailableTasks();
    }

private:
    IAccessoryTaskRetriever& accessoryTaskRetriever_;
    const Connection taskEnded_, amountChanged_, choiceEnded_, synced_;
};
