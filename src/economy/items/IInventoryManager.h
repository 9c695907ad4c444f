// The older interface to the inventory, with shortcuts for coins and lives.
#pragma once
#include "IInventoryService.h"

struct IInventoryManager {
    virtual ~IInventoryManager() = default;
    Event<const ItemChangeInfo&> InventoryChanged;  // without the ids of a purchase

    virtual int Coins() const = 0;
    virtual int Lives() const = 0;
    virtual void ConsumeCoins(int value, AnalyticsTag analyticsTag) = 0;
    virtual void Consume(const std::string& type, int value, AnalyticsTag analyticsTag) = 0;
    virtual void Add(const std::string& type, int value, AnalyticsTag analyticsTag,
                     std::string_view sessionId = "", std::string_view transactionId = "") = 0;
    virtual int GetAmount(const std::string& type) const = 0;
    virtual const InventoryItemMetaData* GetMetaData(const std::string& type) const = 0;
    virtual void SetAmount(const std::string& type, int value, AnalyticsTag analytics) = 0;
    virtual std::vector<const InventoryItemMetaData*> GetAllMetaData() const = 0;
};
