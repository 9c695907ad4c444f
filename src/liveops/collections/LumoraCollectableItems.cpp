/*
 * Connects collections to the game's customization items. Changes of an item's amount arrive from
 * the item model, and increases are passed on as earned items, while decreases are dropped.
 * Questions about ownership, free copies and point worth are answered from the item model, the
 * availability model, and the item collection together with the configuration. Amounts set by
 * commands go straight to the item model.
 */
#include "LumoraCollectableItems.h"

#include "story/customization/items/IAppliedItemsModel.h"
#include "story/customization/items/ICustomizationItemCollection.h"
#include "story/customization/items/ICustomizationItemsModel.h"

#include <algorithm>

void ItemPointValue::Members(MemberList& m) {
    m("Rarity", Rarity, "This value should only be selected once in the list");
    m("Value", Value,
      "How many card points will the player get if an item from this rarity is already collected "
      "or not in any collection? These points can be used to get a unique card.");
}

LumoraCollectableItemsInventoryProvider::LumoraCollectableItemsInventoryProvider(
    ICustomizationItemsModel& items, const IAvailableCustomizationItemModel& availableItems,
    const ICustomizationItemCollection& itemCollection,
    const IConfigGetter<LumoraCollectableItemsConfig>& config)
    : items_(items),
      availableItems_(availableItems),
      itemCollection_(itemCollection),
      config_(config),
      amountChanged_(
          items.AmountChanged.Connect([this](const std::string& id, int oldAmount, int newAmount) {
              OnAmountChanged(id, oldAmount, newAmount);
          })) {}

void LumoraCollectableItemsInventoryProvider::OnAmountChanged(const std::string& id, int oldAmount,
                                                              int newAmount) {
    const int owned = std::max(oldAmount, 0);  // commands can set less than 0
    // From -2 to 3, owned is 0, so 3 new copies of an item that wasn't unlocked are reported. From
    // 1 to 3, it's 2 copies of an unlocked one.
    if (newAmount > owned)
        EarnedGameItem.Raise({{itemCollection_.FindItem(id), newAmount - owned}, owned > 0});
}

bool LumoraCollectableItemsInventoryProvider::HasUnlockedItem(const GameItemId& gameItemId) const {
    return items_.GetAmount(gameItemId.item) > 0;
}

int LumoraCollectableItemsInventoryProvider::AvailableItems(const GameItemId& gameItemId) const {
    return availableItems_.GetNumAvailable(gameItemId.item);
}

int LumoraCollectableItemsInventoryProvider::GetItemPointWorth(const GameItemId& gameItemId) const {
    const CustomizationItem* const item = itemCollection_.GetItem(gameItemId);
    // An id the item collection can't find is worth no points.
    if (!item) return 0;
    const auto config = config_.Get();
    const auto& values = config->ItemPointValues;
    const auto found = std::ranges::find(values, item->rarity, &ItemPointValue::Rarity);
    // The search stops at the first match, so a rarity listed twice uses its first entry, and one
    // that isn't listed gives 0.
    return found == values.end() ? 0 : found->Value;
}

void LumoraCollectableItemsInventoryCommandHandler::SetAmount(
    const GameItemAmount& gameItemAmount) {
    items_.SetAmount(gameItemAmount.id.item, gameItemAmount.amount);
}
