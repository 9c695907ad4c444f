#include "QuickRefill.h"

#include "economy/items/InventoryItem.h"
#include "economy/shop/IShop.h"
#include "economy/shop/Purchase.h"
#include "foundation/fibers/enumerator_result.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/languages/L.h"

void QuickRefill::Buy(std::shared_ptr<const QuickRefillConfig> offer) {
    if (buying_.IsTerminated()) buying_.Start(Run(std::move(offer)));
}

// Creates the display before anything is granted; the caller runs it later. Leaves out moves,
// because the board shows them.
Routine QuickRefill::ShowRewards(const GameItemsPackage& rewards) const {
    const auto shown = std::make_shared<PresentsRewardPackage>();
    for (const GameItemAmount& item : rewards.items)
        if (item.id.item != InventoryItem::Moves) shown->gameItemsPackage.items.push_back(item);
    if (shown->gameItemsPackage.items.empty()) return {};
    const auto reward = visualRewardFactory_.CreateVisualReward(shown);
    reward->viewSetup = {.title = L::Get("Rewards"), .blurBackground = true};
    return ::Run(rewardFlowFactory_.CreateAutoOpenFlow(reward));
}

Routine QuickRefill::Run(std::shared_ptr<const QuickRefillConfig> offer) {
    const IAPPurchase purchase(offer->IAPIdentifier, offer->Rewards);
    const Routine rewards = ShowRewards(offer->Rewards);
    const EnumeratorResult<CompletedPurchaseResult> result;
    co_yield shop_.Purchase(purchase, offer->AnalyticTag, result);
    if (!result.value.Success) {
        events.OnRefill.Raise({RefillResult::Failed, 0});
        co_return;
    }
    co_yield rewards;
    int moves = 0;
    for (const GameItemAmount& item : offer->Rewards.items)
        if (item.id.item == InventoryItem::Moves) moves = item.amount;
    events.OnRefill.Raise({RefillResult::Succeeded, moves});
}
