#include "InventoryTransactions.h"

void InventoryItemTransaction::Add(const ItemAmount& item, std::string_view analyticsTag) {
    Write(item, analyticsTag);
    items_.push_back(item);
}

void InventoryItemTransaction::Add(const std::vector<ItemAmount>& rewardItems,
                                   std::string_view analyticsTag) {
    for (const ItemAmount& item : rewardItems) Add(item, analyticsTag);
}

void InventoryTransaction::Write(const ItemAmount& item, std::string_view analyticsTag) {
    if (inventoryService_) inventoryService_->Add(item.itemId, item.amount, analyticsTag);
}

Routine VisualInventoryDeltaValuesTransaction::Animate(
    IVisualInventory::ItemPositions itemPositions) {
    visualInventory_.PauseUpdates();
    co_yield visualInventory_.AnimateDeltaValues(*this, std::move(itemPositions));
    visualInventory_.UnpauseUpdates();
}
