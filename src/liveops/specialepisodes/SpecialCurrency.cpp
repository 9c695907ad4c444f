#include "SpecialCurrency.h"

using Ticket = SpecialCurrencyGameItemConstants;

int SpecialCurrency::Amount() const { return inventory_.GetAmount(Ticket::inventoryId); }

void SpecialCurrency::Add(int amount, std::string_view analyticsTag) {
    inventory_.Add(Ticket::inventoryId, amount, analyticsTag);
}

void SpecialCurrency::Clear(std::string_view analyticsTag) {
    inventory_.Consume(Ticket::inventoryId, Amount(), analyticsTag);
}

// ---------------------------------------------------------------- tickets as items
std::expected<void, std::string> SpecialCurrency::CanConsumeGameItem(
    const GameItemAmount& itemAmount) const {
    if (itemAmount.id != Ticket::Item())
        return std::unexpected("special episodes don't have this item");
    if (itemAmount.amount < 0) return std::unexpected("its amount is below 0");
    return {};
}

std::expected<void, std::string> SpecialCurrency::TryConsumeGameItem(
    const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) {
    auto taken = CanConsumeGameItem(itemAmount);
    if (!taken) return taken;
    Add(itemAmount.amount, descriptionOfOrigin);
    Consumed.Raise(itemAmount, descriptionOfOrigin);
    return taken;
}

std::optional<int> SpecialCurrency::TryGetAmount(const GameItemId& gameItemId) const {
    return gameItemId == Ticket::Item() ? std::optional(Amount()) : std::nullopt;
}

std::vector<GameItemInfo> SpecialCurrency::GetItemInfos() const {
    return {{Ticket::inventoryId, "Special Currency"}};
}
