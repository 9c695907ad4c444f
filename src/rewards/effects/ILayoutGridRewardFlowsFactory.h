// Lets the rewards that a view has lined up in grids fly to its counters. The rewards come from the
// reminders of one type, which are used up.
#pragma once
#include "VisualReward.h"
#include "foundation/fibers/routine.h"
#include "liveops/entrypoints/IVisualReminders.h"

struct IViewWithLayoutGrids;

// Each instance is for one view.
struct IRewardsFromGridToWidgetsFlow {
    virtual ~IRewardsFromGridToWidgetsFlow() = default;
    // Call this before the view appears: its counters then show the amounts from before the
    // rewards.
    virtual void SetRewardAmountsToPreRewards(IViewWithLayoutGrids& view) = 0;
    virtual Routine AnimateVisualRewards(IViewWithLayoutGrids& view, float delayPerItemType,
                                         float overrideDuration, bool useFadeEffects) = 0;
};

// Functions that access the reminders of one type.
struct VisualRewardReminderType {
    using Reminders = std::vector<std::shared_ptr<IVisualRewardReminder>>;
    Reminders (*all)(IVisualReminders& reminders);
    std::shared_ptr<IVisualRewardReminder> (*claimNext)(IVisualReminders& reminders);
};

struct ILayoutGridRewardFlowsFactory {
    virtual ~ILayoutGridRewardFlowsFactory() = default;

    template <class T>
    std::shared_ptr<IRewardsFromGridToWidgetsFlow> CreateFromGridToWidgetsFlow() {
        return Create({[](IVisualReminders& reminders) {
                           const auto all = reminders.GetReminders<T>();
                           return VisualRewardReminderType::Reminders(all.begin(), all.end());
                       },
                       [](IVisualReminders& reminders) -> std::shared_ptr<IVisualRewardReminder> {
                           return reminders.ClaimNextReminder<T>();
                       }});
    }

protected:
    virtual std::shared_ptr<IRewardsFromGridToWidgetsFlow> Create(
        VisualRewardReminderType type) = 0;
};

// Decides how many icons fly for an item. The default is at most 5. Don't allow more: if an item is
// there twice, the second reward only waits until 5 icons of the first one have left, and the
// counter would jump back and forth.
struct IAmountToSpawnModifier {
    virtual ~IAmountToSpawnModifier() = default;
    virtual bool CanModifyAmountOf(std::string_view gameItemId) const = 0;
    virtual int ModifyAmountOf(std::string_view gameItemId, int originalAmount) const = 0;
};

struct IAmountToSpawnModifierRegistry {
    virtual ~IAmountToSpawnModifierRegistry() = default;
    virtual void Register(const IAmountToSpawnModifier& modifier) = 0;  // the first match wins
    virtual void RegisterDefault(const IAmountToSpawnModifier& modifier) = 0;
};
