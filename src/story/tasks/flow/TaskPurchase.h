// Checks whether the player can pay for a task, and takes the price once the task is done.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "ui/views/stack/IView.h"

struct IChooseTaskEvents;
struct IEpisodeModel;
struct IFirstTaskEvaluator;
struct IInventoryService;
struct ISpendItemAnimationFlowFactory;
struct ITaskCostCalculator;
struct IUserSettings;
struct IViewStack;
struct StoryTaskData;

// Both implementations keep only a reference to the task, so the task data must outlive the
// controller.
struct IPurchaseTaskController {
    virtual ~IPurchaseTaskController() = default;
    // The priced version writes didClickPlay once the view has been answered. The free one ends at
    // once and leaves the value as it was.
    virtual Routine ShowNotEnoughCurrency(EnumeratorResult<bool> didClickPlay) = 0;
    virtual bool CanAffordTask() const = 0;
    // Gives no sign of whether anything was paid, so check CanAffordTask first if that matters.
    virtual void PayForTask() = 0;
    // When this has ended, counters show what will be left after paying.
    virtual Routine RunSpendAnimation(Ref<Node> targetTransform, Ref<IView> targetView) = 0;
    virtual void CancelPayment() = 0;  // nothing will be paid; counters show the real amount again
    virtual const StoryTaskData& Task() const = 0;
};

struct IPurchaseTaskControllerFactory {
    virtual ~IPurchaseTaskControllerFactory() = default;
    // Doesn't return null: a task without a price gets a controller that does nothing on payment.
    virtual std::shared_ptr<IPurchaseTaskController> Create(const StoryTaskData& task) = 0;
};

struct PurchaseTaskServices {
    IViewStack& viewStack;
    IInventoryService& inventoryService;
    IChooseTaskEvents& chooseTaskEvents;
    ISpendItemAnimationFlowFactory& spendItemAnimationFlowFactory;
    IUserSettings& userSettings;
};

class PurchaseTaskController final : public IPurchaseTaskController {
public:
    PurchaseTaskController(const PurchaseTaskServices& services, const std::string& episodeId,
                           const StoryTaskData& task, GameItemAmount taskCost);

    Routine ShowNotEnoughCurrency(EnumeratorResult<bool> didClickPlay) override;
    // An exact match is enough: 3 held pays a price of 3. The inventory is read on each call, so
    // the answer can change between two calls.
    bool CanAffordTask() const override { return AmountHeld() >= taskCost_.amount; }
    void PayForTask() override;
    Routine RunSpendAnimation(Ref<Node> targetTransform, Ref<IView> targetView) override;
    // Works because the inventory still holds the full amount before payment. With 5 held and a
    // price of 2, the animation leaves the counters at 3, and this puts them back to 5.
    void CancelPayment() override { ShowOnCounters(AmountHeld()); }
    const StoryTaskData& Task() const override { return task_; }

private:
    int AmountHeld() const;
    void ShowOnCounters(int amount) const;

    // A copy of the struct, but its members are references, so the services themselves must
    // outlive the controller.
    const PurchaseTaskServices services_;
    const StoryTaskData& task_;
    const GameItemAmount taskCost_;
    // inventoryKey_ is built from taskCost_, and members are initialized in the order of
    // declaration, so it must stay below taskCost_.
    const std::string inventoryKey_, commonName_;
};

// Stands in where there is nothing to pay, so that callers can treat free and priced tasks alike.
class FreePurchaseTaskController final : public IPurchaseTaskController {
public:
    explicit FreePurchaseTaskController(const StoryTaskData& task) : task_(task) {}

    Routine ShowNotEnoughCurrency(EnumeratorResult<bool>) override { co_return; }
    bool CanAffordTask() const override { return true; }
    void PayForTask() override {}
    Routine RunSpendAnimation(Ref<Node>, Ref<IView>) override { co_return; }
    void CancelPayment() override {}
    const StoryTaskData& Task() const override { return task_; }

private:
    const StoryTaskData& task_;
};

class PurchaseTaskControllerFactory final : public IPurchaseTaskControllerFactory {
public:
    PurchaseTaskControllerFactory(const PurchaseTaskServices& services,
                                  IFirstTaskEvaluator& firstTaskEvaluator,
                                  const IEpisodeModel& episodeModel,
                                  const ITaskCostCalculator& taskCostCalculator)
        : services_(services),
          firstTaskEvaluator_(firstTaskEvaluator),
          episodeModel_(episodeModel),
          taskCostCalculator_(taskCostCalculator) {}
    std::shared_ptr<IPurchaseTaskController> Create(const StoryTaskData& task) override;

private:
    // Only a reference, unlike in the controller, so the struct must live as long as the factory.
    const PurchaseTaskServices& services_;
    IFirstTaskEvaluator& firstTaskEvaluator_;
    const IEpisodeModel& episodeModel_;
    const ITaskCostCalculator& taskCostCalculator_;
};
