#pragma once
#include "ILivesManager.h"
#include "LivesConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "persistence/settings/IUserSettingsGetter.h"

class MaxLives;
struct ILivesFiller;
struct IRegenerationItemService;
struct IUnlimitedItemsService;
struct IUserSettings;

// The "livesState" section of the player's document.
struct LivesPersistableState {
    int noLivesCount = 0;  // how often the player has run out of lives

    void Members(MemberList& m) { m("noLivesCount", noLivesCount, AtLeast(0)); }
    void MergeFromOther(const LivesPersistableState& newest, const LivesPersistableState* last) {
        if (last) noLivesCount = newest.noLivesCount;
    }
};

class LivesManager : public ILivesManager {
public:
    LivesManager(IInventoryService& inventory, IUnlimitedItemsService& unlimitedItems,
                 IRegenerationItemService& regeneration, MaxLives& maxLives, ILivesFiller& filler,
                 const IConfigGetter<LivesConfig>& config, IUserSettings& userSettings,
                 const IUserSettingsGetter<LivesPersistableState>& state);
    void Initialize();  // call this once boot has completed

    int LifeRegenerationMaxCount() const override;
    bool HasUnlimitedLives() const override { return GetTimeLeftForInfiniteLives() > 0; }
    bool IsOutOfLives() const override { return !HasUnlimitedLives() && Lives() < 1; }
    void UseLifeIfNotUnlimited(AnalyticsTag) override { UseLife(); }
    int GetTimeLeftForInfiniteLives() const override;
    int GetRegenerationTimeLeft() const override;

    int Lives() const;
    bool IsFirstTimeOutOfLives() const;  // now, and never before
    void UseLife();                      // isn't reported to analytics

private:
    void OnInventoryChanged(const ItemChangeInfo& info);

    IInventoryService& inventory_;
    IUnlimitedItemsService& unlimitedItems_;
    IRegenerationItemService& regeneration_;
    MaxLives& maxLives_;
    ILivesFiller& filler_;
    const IConfigGetter<LivesConfig>& config_;
    IUserSettings& userSettings_;
    const IUserSettingsGetter<LivesPersistableState>& state_;
    Connection unlimitedAdded_, maxChanged_, inventoryChanged_;
};
