#include "LivesManager.h"

#include "ILivesFiller.h"
#include "MaxLives.h"
#include "economy/items/InventoryItem.h"
#include "economy/times/IRegenerationItemService.h"
#include "economy/times/IUnlimitedItemsService.h"
#include "foundation/values/counting.h"
#include "persistence/settings/IUserSettings.h"

LivesManager::LivesManager(IInventoryService& inventory, IUnlimitedItemsService& unlimitedItems,
                           IRegenerationItemService& regeneration, MaxLives& maxLives,
                           ILivesFiller& filler, const IConfigGetter<LivesConfig>& config,
                           IUserSettings& userSettings,
                           const IUserSettingsGetter<LivesPersistableState>& state)
    : inventory_(inventory),
      unlimitedItems_(unlimitedItems),
      regeneration_(regeneration),
      maxLives_(maxLives),
      filler_(filler),
      config_(config),
      userSettings_(userSettings),
      state_(state) {}

// Connects to the inventory before calling Register, which adds the lives that came back while the
// game was closed.
void LivesManager::Initialize() {
    unlimitedAdded_ = unlimitedItems_.UnlimitedItemAdded.Connect([this](const std::string& item) {
        if (item == InventoryItem::UnlimitedLives) filler_.FillAllLives("unlimited lives");
    });
    inventoryChanged_ = inventory_.InventoryChanged.Connect(
        [this](const ItemChangeInfo& info) { OnInventoryChanged(info); });
    const auto time = [this] { return TimeSpan::FromSeconds(config_.Get()->lifeRegenerationTime); };
    regeneration_.Register(InventoryItem::Life, maxLives_.MaxLivesCount(), time());
    maxChanged_ = maxLives_.MaxLivesChanged.Connect([this, time] {  // also raised by new settings
        regeneration_.SetMaxItems(InventoryItem::Life, maxLives_.MaxLivesCount());
        regeneration_.SetGenerationTime(InventoryItem::Life, time());
    });
}

void LivesManager::OnInventoryChanged(const ItemChangeInfo& info) {
    if (info.item != InventoryItem::Life) return;
    LivesChanged.Raise({Lives(), maxLives_.MaxLivesCount(), config_.Get()->lifeRegenerationTime});
    if (Lives() != 0) return;
    int& count = state_.Get()->noLivesCount;
    count = IncrementClamped(count);
    userSettings_.SaveLocalSettings();
}

int LivesManager::LifeRegenerationMaxCount() const { return maxLives_.MaxLivesCount(); }

int LivesManager::GetTimeLeftForInfiniteLives() const {
    return int(unlimitedItems_.GetTimeLeft(InventoryItem::UnlimitedLives).Seconds());
}

int LivesManager::GetRegenerationTimeLeft() const {
    return int(regeneration_.GetTimeLeft(InventoryItem::Life).Seconds());
}

int LivesManager::Lives() const { return inventory_.GetAmount(InventoryItem::Life); }

bool LivesManager::IsFirstTimeOutOfLives() const {
    return state_.Get()->noLivesCount == 1 && Lives() == 0;
}

void LivesManager::UseLife() {
    if (!HasUnlimitedLives()) inventory_.Consume(InventoryItem::Life, 1, {});
}
