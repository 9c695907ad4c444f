// Groups items that are granted or paid together, so that the amounts on screen can wait until the
// items have flown in. The classes differ in whether they change the inventory, and in whether they
// animate the change.
#pragma once
#include "IVisualInventory.h"
#include "economy/items/ItemAmount.h"

struct IVisualTransaction {
    virtual ~IVisualTransaction() = default;
};

template <class T> struct IItemTransaction : IVisualTransaction {
    virtual std::vector<T> GetItems() const = 0;  // each item once, with its sum
    virtual void ClearItems() = 0;                // doesn't take them out of the inventory
    virtual void Add(const T& item, std::string_view analyticsTag) = 0;
    virtual void Add(const std::vector<T>& rewardItems, std::string_view analyticsTag) = 0;
};

struct IInventoryItemTransaction : IItemTransaction<ItemAmount> {
    virtual Routine Animate(IVisualInventory::ItemPositions itemPositions) = 0;
};

struct IInventoryTransactionFactory {
    virtual ~IInventoryTransactionFactory() = default;
    virtual std::unique_ptr<IInventoryItemTransaction> CreateTransaction() = 0;
};

// ---------------------------------------------------------------- transactions
// Only adds up the items.
class InventoryItemTransaction : public IInventoryItemTransaction {
public:
    std::vector<ItemAmount> GetItems() const override { return GetMergedItems(items_); }
    void ClearItems() override { items_.clear(); }
    void Add(const ItemAmount& item, std::string_view analyticsTag) override;
    void Add(const std::vector<ItemAmount>& rewardItems, std::string_view analyticsTag) override;
    Routine Animate(IVisualInventory::ItemPositions) override { co_return; }

protected:
    virtual void Write(const ItemAmount&, std::string_view) {}

private:
    std::vector<ItemAmount> items_;
};

// Also adds the items to the inventory, which may be null.
class InventoryTransaction : public InventoryItemTransaction {
public:
    explicit InventoryTransaction(IInventoryService* inventoryService)
        : inventoryService_(inventoryService) {}

protected:
    void Write(const ItemAmount& item, std::string_view analyticsTag) override;

private:
    IInventoryService* inventoryService_;
};

// Also adds the items to the inventory, but leaves the amounts on screen as they are until all
// items have been animated. Inventory is IInventoryService or IInventoryManager.
template <class Inventory> class VisualInventoryTransaction : public InventoryItemTransaction {
public:
    VisualInventoryTransaction(Inventory& inventory, IVisualInventory& visualInventory)
        : inventory_(inventory), visualInventory_(visualInventory) {
        visualInventory.PauseUpdates();
    }

    Routine Animate(IVisualInventory::ItemPositions itemPositions) override {
        co_yield visualInventory_.Animate(*this, std::move(itemPositions));
        visualInventory_.UnpauseUpdates();
    }

protected:
    void Write(const ItemAmount& item, std::string_view analyticsTag) override {
        inventory_.Add(item.itemId, item.amount, analyticsTag);
    }

private:
    Inventory& inventory_;
    IVisualInventory& visualInventory_;
};

// For items that are already in the inventory.
class VisualInventoryDeltaValuesTransaction : public InventoryItemTransaction {
public:
    explicit VisualInventoryDeltaValuesTransaction(IVisualInventory& visualInventory)
        : visualInventory_(visualInventory) {}
    Routine Animate(IVisualInventory::ItemPositions itemPositions) override;

private:
    IVisualInventory& visualInventory_;
};

// ---------------------------------------------------------------- factories
struct InventoryItemTransactionFactory : IInventoryTransactionFactory {
    std::unique_ptr<IInventoryItemTransaction> CreateTransaction() override {
        return std::make_unique<InventoryItemTransaction>();
    }
};

struct InventoryTransactionFactory : IInventoryTransactionFactory {
    explicit InventoryTransactionFactory(IInventoryService& inventoryService)
        : inventoryService(inventoryService) {}
    std::unique_ptr<IInventoryItemTransaction> CreateTransaction() override {
        return std::make_unique<InventoryTransaction>(&inventoryService);
    }
    IInventoryService& inventoryService;
};

template <class Inventory> struct VisualInventoryTransactionFactory : IInventoryTransactionFactory {
    VisualInventoryTransactionFactory(Inventory& inventory, IVisualInventory& visualInventory)
        : inventory(inventory), visualInventory(visualInventory) {}
    std::unique_ptr<IInventoryItemTransaction> CreateTransaction() override {
        return std::make_unique<VisualInventoryTransaction<Inventory>>(inventory, visualInventory);
    }
    Inventory& inventory;
    IVisualInventory& visualInventory;
};

struct VisualInventoryDeltaValuesTransactionFactory : IInventoryTransactionFactory {
    explicit VisualInventoryDeltaValuesTransactionFactory(IVisualInventory& visualInventory)
        : visualInventory(visualInventory) {}
    std::unique_ptr<IInventoryItemTransaction> CreateTransaction() override {
        return std::make_unique<VisualInventoryDeltaValuesTransaction>(visualInventory);
    }
    IVisualInventory& visualInventory;
};
