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

std::expected<void, std::string> LivesGameItems::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) {
    const auto& [id, amount] = itemAmount;
    if (id.item == LivesItem::EXTRA_LIVES) {
        filler_.FillAllLives(descriptionOfOrigin);
        return {};
    }
    if (id.item != LivesItem::UNLIMITED_LIVES) return std::unexpected("there is no such item");
    if (amount < 0) return std::unexpected("its amount is below 0");
    inventory_.Add(InventoryItem::UnlimitedLives, amount, descriptionOfOrigin);
    return {};
}

std::vector<GameItemInfo> LivesGameItems::GetItemInfos() const {
    std::vector<GameItemInfo> infos;
    for (const std::string& item : GetNonEmptyConstStringValues<LivesItem>())
        infos.push_back({item, item});
    return infos;
}
