#include "CustomizationItemIcons.h"

#include "CustomizationItemAssets.h"
#include "ICustomizationItemCollection.h"
#include "story/customization/CustomizationItem.h"
#include "story/customization/CustomizationItemRewardIcon.h"
#include "ui/languages/L.h"

static std::unique_ptr<Node> FillIcon(const CustomizationItem& item, std::unique_ptr<Node> icon) {
    icon->Find<CustomizationItemRewardIcon>()->UpdateUI(L::Get(item.name), item.id);
    return icon;
}

std::unique_ptr<Node> CustomizationItemRewardIconFactory::TryCreateIcon(
    RewardIconContext, const GameItemAmount& gameItemAmount) {
    const CustomizationItem* const item = itemCollection_.GetItem(gameItemAmount.id);
    return item ? FillIcon(*item, CustomizationItemAssets::CreateCustomizationItemRewardIcon())
                : nullptr;
}

std::optional<std::string> CustomizationItemRewardIconFactory::TryGetItemName(
    const GameItemAmount& gameItemAmount) const {
    const CustomizationItem* const item = itemCollection_.GetItem(gameItemAmount.id);
    return item ? std::optional(L::Get(item->name)) : std::nullopt;
}

std::unique_ptr<Node> CustomizationItemGameItemVisualsFactory::TryCreateVisuals(
    const GameItemId& gameItemId) {
    const CustomizationItem* const item = itemCollection_.GetItem(gameItemId);
    return item ? FillIcon(*item, CustomizationItemAssets::CreateCustomizationItemClaimIcon())
                : nullptr;
}
