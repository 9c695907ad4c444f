#include "OutfitsRewards.h"

#include "OutfitsCustomizationModel.h"
#include "engine/node/find_original.h"
#include "story/customization/CustomizationItemRewardIcon.h"
#include "ui/languages/L.h"

std::expected<void, std::string> OutfitsCustomizationGameItemConsumer::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (!outfitsCustomizationModel_.IsPurchasable(itemAmount.id.item))
        return std::unexpected("there is no such outfit");
    return {};
}

std::expected<void, std::string> OutfitsCustomizationGameItemConsumer::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string&) {
    auto taken = CanConsumeGameItem(itemAmount);
    if (taken) outfitsCustomizationModel_.SetOutfit(itemAmount.id.item, true);
    return taken;
}

std::optional<int> OutfitsCustomizationGameItemConsumer::TryGetAmount(
    const GameItemId& gameItemId) const {
    const std::string& id = gameItemId.item;
    if (!outfitsCustomizationModel_.IsPurchasable(id)) return std::nullopt;
    return outfitsCustomizationModel_.IsPurchased(id) ? 1 : 0;
}

std::vector<GameItemInfo> OutfitsCustomizationGameItemConsumer::GetItemInfos() const {
    std::vector<GameItemInfo> infos;
    for (const OutfitDatabaseItem& outfit : outfitsCustomizationModel_.Database().outfits)
        infos.push_back({.item = outfit.id, .name = outfit.displayName, .ignoresAmount = true});
    return infos;
}

// ---------------------------------------------------------------- icons
static std::unique_ptr<Node> CreateIcon(const char* path, const GameItemId& id,
                                        const OutfitsCustomizationModel& outfits) {
    const OutfitDatabaseItem* const outfit = outfits.GetOutfit(id.item);
    if (id.domain != OutfitsCustomizationGameItemConsumer::DOMAIN_ID || !outfit) return nullptr;
    const Node* const original = FindOriginal(path);
    if (!original) return nullptr;
    auto icon = original->Copy();
    icon->Find<CustomizationItemRewardIcon>()->UpdateUI(L::Get(outfit->displayName),
                                                        outfit->textureId);
    return icon;
}

std::unique_ptr<Node> OutfitsRewardIconFactory::TryCreateIcon(
    RewardIconContext, const GameItemAmount& gameItemAmount) {
    return CreateIcon("Outfits/OutfitPackageRewardIcon", gameItemAmount.id,
                      outfitsCustomizationModel_);
}

std::unique_ptr<Node> OutfitsGameItemVisualsFactory::TryCreateVisuals(
    const GameItemId& gameItemId) {
    return CreateIcon("Outfits/OutfitCustomizationIcon", gameItemId, outfitsCustomizationModel_);
}

std::optional<std::string> OutfitsRewardIconFactory::TryGetItemName(
    const GameItemAmount& gameItemAmount) const {
    const OutfitDatabaseItem* const outfit =
        outfitsCustomizationModel_.GetOutfit(gameItemAmount.id.item);
    return outfit ? std::optional(L::Get(outfit->displayName)) : std::nullopt;
}
