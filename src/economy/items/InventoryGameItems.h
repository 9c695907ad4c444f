// Makes the inventory's items available to grants: "Inventory.Coin".
#pragma once
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"

struct IInventoryService;

class InventoryGameItems : public IGameItemConsumer,
                           public IGameItemAmountGetter,
                           public IGameItemInfoProvider {
public:
    static constexpr auto DOMAIN_ID = "Inventory";

    InventoryGameItems(IInventoryService& inventory, IGameItemConsumerRegistry& consumers,
                       IGameItemAmountGetterRegistry& amountGetters,
                       IGameItemInfoProviderRegistry& infoProviders);

    std::string DomainId() const override { return DOMAIN_ID; }
    std::string Domain() const override { return DOMAIN_ID; }

    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;
    std::optional<int> TryGetAmount(const GameItemId& gameItemId) const override;
    std::vector<GameItemInfo> GetItemInfos() const override;

private:
    IInventoryService& inventory_;
};
