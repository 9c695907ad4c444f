#include "MysteryBoxRewardIcons.h"

#include "MysteryBoxes.h"
#include "story/customization/items/CustomizationItemAssets.h"
#include "ui/languages/L.h"

// ---------------------------------------------------------------- customization items
// Returns null if no customization item can be won.
std::unique_ptr<Node> CustomizationMysteryBoxItemRewardIconFactory::TryCreateIcon(
    const std::vector<GameItemLotteryEntry>& entries) {
    const bool canBeWon = std::ranges::any_of(entries, [this](const auto& entry) {
        return entry.weight > 0.00001f && itemCollection_.GetItem(entry.id.id);
    });
    return canBeWon ? CustomizationItemAssets::CreateMoreCustomizationVariationButton() : nullptr;
}

std::optional<std::string> CustomizationMysteryBoxItemRewardIconFactory::TryGetItemName(
    const std::vector<GameItemLotteryEntry>& entries) const {
    for (const GameItemLotteryEntry& entry : entries)
        if (const auto* const item = itemCollection_.GetItem(entry.id.id))
            return L::Get(item->name);
    return {};
}

// ---------------------------------------------------------------- all boxes
std::unique_ptr<Node> MysteryBoxRewardIconFactory::TryCreateIcon(
    RewardIconContext, const GameItemAmount& gameItemAmount) {
    if (gameItemAmount.id.domain != MysteryBoxGameItemConsumer::domainId) return nullptr;
    const auto entries = entriesGetter_.GetEntries(gameItemAmount.id.item);
    for (auto* const factory : factories_)
        if (auto icon = factory->TryCreateIcon(entries)) return icon;
    return nullptr;
}

std::optional<std::string> MysteryBoxRewardIconFactory::TryGetItemName(
    const GameItemAmount& gameItemAmount) const {
    if (gameItemAmount.id.domain != MysteryBoxGameItemConsumer::domainId) return {};
    const auto entries = entriesGetter_.GetEntries(gameItemAmount.id.item);
    for (const auto* const factory : factories_)
        if (auto name = factory->TryGetItemName(entries)) return name;
    return {};
}
