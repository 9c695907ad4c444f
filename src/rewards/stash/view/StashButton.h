// Opens the stash. Has a badge while a collection's reward is ready.
#pragma once
#include "StashFlow.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

struct ICollectableItemsInventoryProvider;
struct IUserSettings;

class StashButton final : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("badge", badge_); }
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
    void Initialize(const ICollectableItemsModel& model,
                    ICollectableItemsInventoryProvider& inventoryProvider,
                    ICollectableItemsRewardGiver& rewardGiver, IUserSettings& userSettings);

    Event<> Clicked;

private:
    void UpdateBadge() const { badge_->SetActive(model_->AnyCollectionHasRewardReady()); }

    Ref<Node> badge_;  // shown while a collection's reward is ready
    const ICollectableItemsModel* model_ = nullptr;
    std::vector<Connection> connections_;
};

class StashButtonController final : ComponentLifecycleHandler<StashButton> {
public:
    StashButtonController(const StashControllerFactory& controllers,
                          const StashFlowServices& services, const ICollectableItemsModel& model,
                          ICollectableItemsInventoryProvider& inventoryProvider,
                          ICollectableItemsRewardGiver& rewardGiver, IUserSettings& userSettings)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          controllers_(controllers),
          services_(services),
          model_(model),
          inventoryProvider_(inventoryProvider),
          rewardGiver_(rewardGiver),
          userSettings_(userSettings) {}

private:
    void InitializeComponent(StashButton& button) override;
    void TeardownComponent(StashButton& button) override { clicked_.erase(&button); }
    void OnClicked();

    const StashControllerFactory& controllers_;
    const StashFlowServices& services_;
    const ICollectableItemsModel& model_;
    ICollectableItemsInventoryProvider& inventoryProvider_;
    ICollectableItemsRewardGiver& rewardGiver_;
    IUserSettings& userSettings_;
    std::map<const StashButton*, Connection> clicked_;
    std::shared_ptr<StashFlow> flow_;  // the latest visit
};
