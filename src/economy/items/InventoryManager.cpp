#include "InventoryManager.h"

#include "InventoryItem.h"

InventoryManager::InventoryManager(IInventoryService& inventoryService)
    : inventoryService_(inventoryService),
      changed_(inventoryService.InventoryChanged.Connect([this](const ItemChangeInfo& info) {
          InventoryChanged.Raise({info.item, info.changeByAmount, info.productOrCause});
      })) {}

int InventoryManager::Coins() const { return GetAmount(InventoryItem::Coin); }
int InventoryManager::Lives() const { return GetAmount(InventoryItem::Life); }

void InventoryManager::ConsumeCoins(int value, AnalyticsTag analyticsTag) {
    Consume(InventoryItem::Coin, value, analyticsTag);
}

void InventoryManager::AddCoins(int value, AnalyticsTag analyticsTag) {
    Add(InventoryItem::Coin, value, analyticsTag, "", "");
}
