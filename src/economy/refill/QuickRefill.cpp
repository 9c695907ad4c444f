#include "QuickRefill.h"

#include "economy/items/InventoryItem.h"
#include "economy/shop/IShop.h"
#include "economy/shop/Purchase.h"
#include "foundation/fibers/enumerator_result.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/toolkit/languages/L.h"

void QuickRefill::Buy() {
    if (buying_.IsTerminated()) buying_.Start(Run());
}

// The display is made now, before anything is granted, and runs later. Moves aren't part of it: the
// board shows them.
Routine QuickRefill::ShowRewards(const GameItemsPackage& rewards) const {
    const auto shown = std::make_shared<PresentsRewardPackage>();
    for (const GameItemAmount& item : rewards.items)
        if (item.id.item != InventoryItem::Moves) shown->gameItemsPackage.items.push_back(item);
    if (shown->gameItemsPackage.items.empty()) return {};
    const auto reward = visualRewardFactory_.CreateVisualReward(shown);
    reward->viewSetup = {.title = L::Get("Rewards"), .blurBackground = true};
    return ::Run(rewardFlowFactory_.CreateAutoOpenFlow(reward));
}

Routine QuickRefill::Run() {
    const auto config = config_.Get();
    const IAPPurchase purchase(config->IAPIdentifier, config->Rewards);
    const Routine rewards = ShowRewards(config->Rewards);
    const EnumeratorResult<CompletedPurchaseResult> result;
    co_yield shop_.Purchase(purchase, config->AnalyticTag, result);
    if (!result.value.Success) {
        events.OnRefill.Raise({RefillResult::Failed, 0});
        co_return;
    }
    co_yield rewards;
    int moves = 0;
    for (const GameItemAmount& item : config->Rewards.items)
        if (item.id.item == InventoryItem::Moves) moves = item.amount;
    events.OnRefill.Raise({RefillResult::Succeeded, moves});
}
