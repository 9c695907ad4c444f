// Lets the rewards that a view has lined up fly to its counters. What they are stands in the
// reminders of one type, which are used up.
#pragma once
#include "VisualReward.h"
#include "foundation/fibers/routine.h"
#include "liveops/entrypoints/IVisualReminders.h"

struct IViewWithLayoutGrids;

// Serves one view.
struct IRewardsFromGridToWidgetsFlow {
    virtual ~IRewardsFromGridToWidgetsFlow() = default;
    // Before the view is seen: its counters show what was held before.
    virtual void SetRewardAmountsToPreRewards(IViewWithLayoutGrids& view) = 0;
    virtual Routine AnimateVisualRewards(IViewWithLayoutGrids& view, float delayPerItemType,
                                         float overrideDuration, bool useFadeEffects) = 0;
};

// How the reminders of one type are reached.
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

// Says how many icons fly for an item: at most 5, if nobody knows better.
struct IAmountToSpawnModifier {
    virtual ~IAmountToSpawnModifier() = default;
    virtual bool CanModifyAmountOf(std::string_view gameItemId) const = 0;
    virtual int ModifyAmountOf(std::string_view gameItemId, int originalAmount) const = 0;
};

struct IAmountToSpawnModifierRegistry {
    virtual ~IAmountToSpawnModifierRegistry() = default;
    virtual void Register(const IAmountToSpawnModifier& modifier) = 0;  // the first that can wins
    virtual void RegisterDefault(const IAmountToSpawnModifier& modifier) = 0;
};
