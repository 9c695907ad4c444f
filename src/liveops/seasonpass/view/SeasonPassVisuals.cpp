#include "SeasonPassVisuals.h"

#include "SeasonPassAssets.h"
#include "engine/node/templates.h"
#include "liveops/seasonpass/SeasonPassStages.h"

std::unique_ptr<Node> SeasonPassGameItemVisualFactory::TryCreateVisuals(
    const GameItemId& gameItemId) {
    if (gameItemId == SeasonPassItemsFactory::CreateUnlockTierItem())
        return Templates::Current().GetOriginal("SeasonPass2/SeasonPass_Pass").Copy();
    if (gameItemId != SeasonPassItemsFactory::CreateSeasonPassPointsItem()) return nullptr;
    return assets_.AreAssetsReady()
               ? assets_.GetAssetModel().CopyOfToken()
               : Templates::Current().GetOriginal("SeasonPass2/SeasonPass_GameItem").Copy();
}

std::optional<std::string> SeasonPassAmountTextProvider::TryGetAmountText(
    const GameItemAmount& gameItemAmount) const {
    return gameItemAmount.id == SeasonPassItemsFactory::CreateUnlockTierItem()
               ? std::optional<std::string>("1")
               : std::nullopt;
}
