#pragma once
#include "AmountToSpawnModifiers.h"
#include "foundation/fibers/fiber_runner.h"
#include "mainflow/IViewWithLayoutGrids.h"

class RewardMoveEffect;
struct IGameItemAmountGetter;
struct IRewardEffectsDatabase;

class RewardsFromGridToWidgetsFlow
    : public IRewardsFromGridToWidgetsFlow,
      public std::enable_shared_from_this<RewardsFromGridToWidgetsFlow> {
public:
    struct Services {
        IVisualReminders& visualReminders;
        const IUnlimitedItemsService& unlimitedItems;
        const IGameItemAmountGetter& held;
        const IRewardEffectsDatabase& effects;
        const IAmountToSpawnModifier& amountToSpawn;
    };

    RewardsFromGridToWidgetsFlow(const Services& services, VisualRewardReminderType type)
        : services_(services), type_(type) {}

    void SetRewardAmountsToPreRewards(IViewWithLayoutGrids& view) override;
    Routine AnimateVisualRewards(IViewWithLayoutGrids& view, float delayPerItemType,
                                 float overrideDuration, bool useFadeEffects) override;

private:
    struct Flight {
        VisualRewardItem item;
        std::string itemId;
        Ref<IRewardWidget> widget;
        float delay = 0, overrideDuration = 0;
        bool continuesCount = false;  // continues the count of an earlier reward
        bool useFadeEffects = false;
        Vector3 from;     // in world space
        Vector2 size;     // of the icon; 0: as in its template
        float scale = 1;  // of the element in the grid, relative to the view
    };

    void Bind(IViewWithLayoutGrids& view);
    IRewardWidget* FindWidget(std::string_view itemId) const;
    void ReadStart(Flight& flight, Node& element) const;
    static Routine Animate(std::shared_ptr<RewardsFromGridToWidgetsFlow> flow,
                           IViewWithLayoutGrids* view, Flight flight, float delayPerItemType);

    Routine AnimateRewards(Flight flight) const;
    static Routine AnimateEffect(Ref<RewardMoveEffect> effect, Flight flight, float delay,
                                 int landingAmount);
    RewardMoveEffect* CreateEffect(const Flight& flight) const;

    Services services_;
    VisualRewardReminderType type_;
    Ref<Node> view_;
    std::vector<Ref<IRewardWidget>> widgets_;
    FiberRunner flights_{FiberBucket::Manual};
};

class LayoutGridRewardFlowsFactory : public ILayoutGridRewardFlowsFactory {
public:
    static constexpr auto effectsPath = "LayoutGridFlows/RewardEffectsDatabase";

    LayoutGridRewardFlowsFactory(IVisualReminders& visualReminders,
                                 const IUnlimitedItemsService& unlimitedItems,
                                 const IGameItemAmountGetter& held,
                                 const IAmountToSpawnModifier& amountToSpawn)
        : visualReminders_(visualReminders),
          unlimitedItems_(unlimitedItems),
          ownedAmounts_(held),
          amountToSpawn_(amountToSpawn) {}

protected:
    std::shared_ptr<IRewardsFromGridToWidgetsFlow> Create(VisualRewardReminderType type) override;

private:
    IVisualReminders& visualReminders_;
    const IUnlimitedItemsService& unlimitedItems_;
    const IGameItemAmountGetter& ownedAmounts_;
    const IAmountToSpawnModifier& amountToSpawn_;
};

class LayoutGridRewardFlowsSystem {
public:
    LayoutGridRewardFlowsSystem(IVisualReminders& visualReminders,
                                IUnlimitedItemsService& unlimitedItems,
                                IGameItemAmountGetter& held);

    AmountToSpawnModifierWithRegistry amountToSpawnModifierRegistry;
    LayoutGridRewardFlowsFactory layoutGridRewardFlowsFactory;

private:
    AmountToSpawnModifierMaxClamp maxClamp_;
    AmountToSpawnModifierForUnlimitedItems forUnlimitedItems_;
};
