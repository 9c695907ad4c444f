#include "InventoryGameItems.h"

#include "IInventoryService.h"
#include "InventoryItem.h"

InventoryGameItems::InventoryGameItems(IInventoryService& inventory,
                                       IGameItemConsumerRegistry& consumers,
                                       IGameItemAmountGetterRegistry& amountGetters,
                                       IGameItemInfoProviderRegistry& infoProviders)
    : inventory_(inventory) {
    consumers.Register(*this);
    amountGetters.Register(*this);
    infoProviders.Register(*this);
}

std::expected<void, std::string> InventoryGameItems::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (itemAmount.amount < 0) return std::unexpected("its amount is below 0");
    if (!inventory_.DoesItemExist(itemAmount.id.item))
        return std::unexpected("it isn't in InventoryItemsDefinition.json");
    return {};
}

std::expected<void, std::string> InventoryGameItems::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) {
    auto taken = CanConsumeGameItem(itemAmount);
    if (taken) inventory_.Add(itemAmount.id.item, itemAmount.amount, descriptionOfOrigin);
    return taken;
}

std::optional<int> InventoryGameItems::TryGetAmount(const GameItemId& gameItemId) const {
    if (gameItemId.domain != DOMAIN_ID) return {};
    return inventory_.GetAmount(gameItemId.item);
}

std::vector<GameItemInfo> InventoryGameItems::GetItemInfos() const {
    std::vector<GameItemInfo> infos;
    for (const std::string& item : GetNonEmptyConstStringValues<InventoryItem>())
        infos.push_back({item, item});
    return infos;
}
