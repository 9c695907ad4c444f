/*
 * Replaces the icons below a layout group with new ones for the items of a package.
 */
#include "GameItemRewardInstantiator.h"

#include "economy/grants/GameItemId.h"

#include <utility>

void GameItemRewardInstantiator::Members(MemberList& m) {
    m("icons", layoutGroup_);
    m("context", context_);
}

void GameItemRewardInstantiator::InstantiateRewards(const GameItemsPackage& gameItemsPackage) {
    // The list is emptied before the first icon is destroyed. Icons that are already gone are
    // skipped.
    for (const Ref<Node>& icon : std::exchange(instantiatedRewards_, {}))
        if (icon) icon->Destroy();
    for (const GameItemAmount& item : gameItemsPackage.items)
        if (auto icon = rewardIconFactory_->TryCreateIcon(context_, item)) {
            icon->SetLayerRecursively(layoutGroup_->layer);
            instantiatedRewards_.emplace_back(layoutGroup_->Add(std::move(icon)));
        }
}
