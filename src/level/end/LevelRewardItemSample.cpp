#include "LevelRewardItemSample.h"

#include "foundation/fibers/fiber_helper.h"

void LevelRewardItemSample::Members(MemberList& m) {
    m("reward", reward_);
    m("item", item_);
    m("amount", amount_);
    m("multiplier", multiplier_);
    m("useSpecialColor", useSpecialColor_);
}

void LevelRewardItemSample::OnDestroyed() {
    fiber_.Terminate();
    ComponentLifecycleBroadcaster::OnDestroyed();
}

void LevelRewardItemSample::Start(const IUnlimitedItemsService& unlimitedItems) {
    fiber_.Start(Repeat(&unlimitedItems));
}

Routine LevelRewardItemSample::Repeat(const IUnlimitedItemsService* unlimitedItems) {
    for (;;) {
        reward_->Setup(*unlimitedItems, item_,
                       {.fullAddedAmount = amount_ * multiplier_,
                        .addedAmountPreMultiplier = amount_,
                        .multiplier = multiplier_,
                        .useSpecialColor = useSpecialColor_});
        co_yield FiberHelper::Wait(0.6f);
        co_yield reward_->AnimateMultiplier();
        co_yield FiberHelper::Wait(1.2f);
    }
}
