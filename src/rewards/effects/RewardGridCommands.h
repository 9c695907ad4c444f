// Console commands that show how rewards fly from a grid to their counters, and how payments fly.
#pragma once
#include "RewardGridView.h"

class Commands;
struct IGameItemAmountGetter;
struct IGameItemsDistributor;
struct IGivableItems;
struct IInventoryManager;
struct ILayoutGridRewardFlowsFactory;
struct ISpendItemAnimationFlowFactory;
struct IVisualReminders;

// The console command keeps a pointer to this object, so it must stay in place as long as the
// command can run.
class RewardGridCommand {
public:
    RewardGridCommand(Commands& commands, IViewStack& viewStack, const IGivableItems& givable,
                      IGameItemsDistributor& distributor, const IGameItemAmountGetter& amounts,
                      IRewardIconFactory& icons, IVisualReminders& reminders,
                      ILayoutGridRewardFlowsFactory& flows);

private:
    // Takes the items by value, as the routine goes on after the caller's list is gone.
    Routine Show(std::vector<GameItemAmount> items);
    // Expects each item at most once: two entries for one item would both start from the amount
    // held now.
    void AddReminders(const std::vector<GameItemAmount>& items);

    Commands& commands_;
    IViewStack& viewStack_;
    IGameItemsDistributor& distributor_;
    const IGameItemAmountGetter& amounts_;
    IRewardIconFactory& icons_;
    IVisualReminders& reminders_;
    ILayoutGridRewardFlowsFactory& flows_;
};

class SpendCommand {
public:
    // The command captures commands by reference, so that must outlive it too.
    SpendCommand(Commands& commands, IViewStack& viewStack, IInventoryManager& inventory,
                 ISpendItemAnimationFlowFactory& flows);

private:
    std::string FindProblem(const std::string& item, int amount) const;  // empty if it can be paid
    // Expects a payment that FindProblem has accepted.
    Routine Spend(std::string item, int amount);

    IViewStack& viewStack_;
    IInventoryManager& inventory_;
    ISpendItemAnimationFlowFactory& flows_;
};
