#pragma once
#include "CommonPresents.h"
#include "InventoryItemsDefinitions.h"
#include "persistence/settings/IUserSettingsGetter.h"

class MemberList;
class InventoryAnalyticsReporter;
struct IUserSettings;

namespace Inventory {
// The "in" section of the player's document.
struct PersistableState {
    Amounts items;
    // How much merges have changed each item that the other side has, even if that is 0. Kept until
    // the inventory has reported it, and never stored.
    Amounts merged;
    CommonPresents commonPresents = {};

    void Members(MemberList& m);
    int Get(const std::string& item) const;
    // Adds up what both sides have gained since they last synchronised, and counts common presents
    // once. If this is the first time, the larger amount wins, and what only one of them has paid
    // for is added. For lives, the larger number always wins.
    void MergeFromOther(const PersistableState& newest, const PersistableState* last);
    // This state is about to replace a later one: keeps what is left of the payments made since.
    void KeepPaymentsOf(const PersistableState& replaced);
};
}  // namespace Inventory

class InventoryService : public IInventoryService {
public:
    InventoryService(
        IUserSettings& userSettings, IUserSettingsGetter<Inventory::PersistableState>& state,
        InventoryAnalyticsReporter& analytics,
        const InventoryItemsDefinitions& definitions = InventoryItemsDefinitions::Shipped());

    void Add(const std::string& item, int amount, AnalyticsTag analyticsTag,
             std::string_view purchaseSessionId, std::string_view purchaseTransactionId) override;
    void Consume(const std::string& item, int amount, AnalyticsTag analyticsTag) override;
    int GetAmount(const std::string& item) const override { return state_.Get()->Get(item); }
    void Set(const std::string& item, int amount, AnalyticsTag analyticsTag) override;

    bool DoesItemExist(const std::string& item) const override { return GetItemMetaData(item); }
    const InventoryItemMetaData* GetItemMetaData(const std::string& item) const override {
        return definitions_.GetItemMetaData(item);
    }
    std::vector<const InventoryItemMetaData*> GetAllItemsMetaData() const override {
        return definitions_.GetAllItemsMetaData();
    }

private:
    void Change(int newAmount, const ItemChangeInfo& info);
    void RaiseMergedChanges();

    IUserSettings& userSettings_;
    IUserSettingsGetter<Inventory::PersistableState>& state_;
    InventoryAnalyticsReporter& analytics_;
    const InventoryItemsDefinitions& definitions_;
    Inventory::Amounts reportedAmounts_;  // as last reported to listeners
    Connection synced_;
};
