#pragma once
#include "IInventoryService.h"
#include "persistence/settings/IUserSettingsGetter.h"

#include <map>

class MemberList;
struct IUserSettings;

namespace Inventory {
// The section "in" of the player's document.
struct PersistableState {
    std::map<std::string, int> items;

    void Members(MemberList& m);
    int Get(const std::string& item) const;
    // What both sides have gained since they last met is added up; of lives the larger number
    // counts.
    void MergeFromOther(const PersistableState& newest, const PersistableState* last);
};
}  // namespace Inventory

class InventoryService : public IInventoryService {
public:
    InventoryService(IUserSettings& userSettings,
                     IUserSettingsGetter<Inventory::PersistableState>& state);

    void Add(const std::string& item, int amount, AnalyticsTag analyticsTag,
             std::string_view purchaseSessionId, std::string_view purchaseTransactionId) override;
    void Consume(const std::string& item, int amount, AnalyticsTag analyticsTag) override;
    int GetAmount(const std::string& item) const override { return state_.Get()->Get(item); }
    void Set(const std::string& item, int amount, AnalyticsTag analyticsTag) override;

    // Until items are described, every key is one.
    bool DoesItemExist(const std::string& item) const override;
    const InventoryItemMetaData* GetItemMetaData(const std::string&) const override {
        return nullptr;
    }
    std::vector<const InventoryItemMetaData*> GetAllItemsMetaData() const override { return {}; }

private:
    void Change(int newAmount, const ItemChangeInfo& info);
    void TellMerged();

    IUserSettings& userSettings_;
    IUserSettingsGetter<Inventory::PersistableState>& state_;
    std::map<std::string, int> known_;  // as listeners heard it last
    Connection synced_;
};
