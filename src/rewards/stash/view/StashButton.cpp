#include "StashButton.h"

#include "foundation/fibers/fiber_ctrl.h"
#include "liveops/collections/ICollectableItemsGivers.h"
#include "liveops/collections/ICollectableItemsInventoryProvider.h"
#include "persistence/settings/IUserSettings.h"

void StashButton::Initialize(const ICollectableItemsModel& model,
                             ICollectableItemsInventoryProvider& inventoryProvider,
                             ICollectableItemsRewardGiver& rewardGiver,
                             IUserSettings& userSettings) {
    model_ = &model;
    UpdateBadge();
    connections_.push_back(
        inventoryProvider.EarnedGameItem.Connect([this](const auto&) { UpdateBadge(); }));
    connections_.push_back(rewardGiver.CollectionGivenReward.Connect([this] { UpdateBadge(); }));
    connections_.push_back(userSettings.SettingsSynced.Connect([this] { UpdateBadge(); }));
}

void StashButtonController::InitializeComponent(StashButton& button) {
    button.Initialize(model_, inventoryProvider_, rewardGiver_, userSettings_);
    clicked_[&button] = button.Clicked.Connect([this] { OnClicked(); });
}

// Ignores presses while the stash is open or about to open.
void StashButtonController::OnClicked() {
    if (flow_ && flow_->IsOpen()) return;
    flow_ = std::make_shared<StashFlow>(controllers_, services_);
    FiberCtrl::Pool().Run(flow_->Run());
}
