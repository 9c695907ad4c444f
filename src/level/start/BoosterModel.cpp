#include "BoosterModel.h"

#include "BoostersMetaData.h"
#include "IBoosterFreeTokens.h"
#include "economy/times/IUnlimitedItemsService.h"

namespace {
class BoosterDefinition : public IBoosterDefinition {
public:
    BoosterDefinition(const BoosterMetaData& metaData, const IBoosterModel& boosters,
                      IBoosterFreeTokens& freeTokens, const IUnlimitedItemsService& unlimitedItems)
        : metaData_(metaData),
          boosters_(boosters),
          freeTokens_(freeTokens),
          unlimitedItems_(unlimitedItems) {}

    const BoosterMetaData& MetaData() const override { return metaData_; }
    int GetAmountInInventory() const override {
        return boosters_.GetAmountInInventory(metaData_.id);
    }
    bool HasFreeToken() const override { return freeTokens_.HasToken(metaData_.id); }
    bool TrySpendFreeToken(AnalyticsTag analyticsTag) override {
        return freeTokens_.TrySpendToken(metaData_.id, analyticsTag);
    }
    bool HasUnlimited() const override {
        return unlimitedItems_.GetTimeLeft(metaData_.id + "_Unlimited").Seconds() > 0;
    }

private:
    const BoosterMetaData& metaData_;
    const IBoosterModel& boosters_;
    IBoosterFreeTokens& freeTokens_;
    const IUnlimitedItemsService& unlimitedItems_;
};
}  // namespace

BoosterModel::BoosterModel(IInventoryService& inventory, IUnlimitedItemsService& unlimitedItems,
                           IBoosterFreeTokens& freeTokens, const BoostersMetaData& boosters)
    : inventory_(inventory),
      unlimitedItems_(unlimitedItems),
      changed_(inventory.InventoryChanged.Connect(
          [this](const ItemChangeInfo& changeInfo) { OnInventoryChanged(changeInfo); })) {
    for (const BoosterMetaData& booster : boosters.metaData)
        boosters_.push_back(
            std::make_unique<BoosterDefinition>(booster, *this, freeTokens, unlimitedItems));
}

IBoosterDefinition* BoosterModel::GetBoosterDefinition(std::string_view boosterTypeId) const {
    for (const auto& booster : boosters_)
        if (booster->MetaData().id == boosterTypeId) return booster.get();
    return nullptr;
}

void BoosterModel::OnInventoryChanged(const ItemChangeInfo& changeInfo) {
    const int seconds = changeInfo.changeByAmount;
    if (seconds < 1 || !inventory_.GetItemMetaData<UnlimitedItemMetaData>(changeInfo.item)) return;
    inventory_.Consume(changeInfo.item, seconds, "");
    unlimitedItems_.Add(changeInfo.item, TimeSpan::FromSeconds(seconds), changeInfo.productOrCause,
                        changeInfo.purchaseSessionId.value_or(""),
                        changeInfo.transactionId.value_or(""));
}
