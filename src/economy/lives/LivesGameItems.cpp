#include "LivesGameItems.h"

#include "ILivesFiller.h"
#include "economy/items/InventoryItem.h"

LivesGameItems::LivesGameItems(IInventoryService& inventory, ILivesFiller& filler,
                               IGameItemConsumerRegistry& consumers,
                               IGameItemInfoProviderRegistry& infoProviders)
    : inventory_(inventory), filler_(filler) {
    consumers.Register(*this);
    infoProviders.Register(*this);
}

std::expected<void, std::string> LivesGameItems::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    const auto& [id, amount] = itemAmount;
    if (id.item == LivesItem::EXTRA_LIVES) return {};
    if (id.item != LivesItem::UNLIMITED_LIVES) return std::unexpected("there is no such item");
    if (amount < 0) return std::unexpected("its amount is below 0");
    return {};
}

std::expected<void, std::string> LivesGameItems::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) {
    auto taken = CanConsumeGameItem(itemAmount);
    if (!taken) return taken;
    if (itemAmount.id.item == LivesItem::EXTRA_LIVES)
        filler_.FillAllLives(descriptionOfOrigin);
    else
        inventory_.Add(InventoryItem::UnlimitedLives, itemAmount.amount, descriptionOfOrigin);
    return taken;
}

std::vector<GameItemInfo> LivesGameItems::GetItemInfos() const {
    std::vector<GameItemInfo> infos;
    for (const std::string& item : GetNonEmptyConstStringValues<LivesItem>())
        infos.push_back({item, item});
    return infos;
}
