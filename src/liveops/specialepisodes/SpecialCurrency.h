// The tickets that pay for the tasks of special episodes. They are kept in the inventory, but
// granted as items with a domain of their own.
#pragma once
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/events/event.h"

struct SpecialCurrencyGameItemConstants {
    static constexpr auto domainId = "SpecialEpisodes",
                          inventoryId = InventoryItem::SpecialEpisodesCurrency;
    static GameItemId Item() { return {domainId, inventoryId}; }
};

struct ISpecialCurrency {
    virtual ~ISpecialCurrency() = default;
    virtual int Amount() const = 0;
    virtual void Add(int amount, std::string_view analyticsTag) = 0;
    virtual void Clear(std::string_view analyticsTag) = 0;  // removes all tickets

    // Tickets were granted as an item.
    Event<const GameItemAmount&, const std::string& /*descriptionOfOrigin*/> Consumed;
};

class SpecialCurrency : public ISpecialCurrency,
                        public IGameItemConsumer,
                        public IGameItemAmountGetter,
                        public IGameItemInfoProvider {
public:
    explicit SpecialCurrency(IInventoryService& inventory) : inventory_(inventory) {}

    int Amount() const override;
    void Add(int amount, std::string_view analyticsTag) override;
    void Clear(std::string_view analyticsTag) override;

    std::string DomainId() const override { return SpecialCurrencyGameItemConstants::domainId; }
    std::string Domain() const override { return DomainId(); }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;
    std::optional<int> TryGetAmount(const GameItemId& gameItemId) const override;
    std::vector<GameItemInfo> GetItemInfos() const override;

private:
    IInventoryService& inventory_;
};
