// Decides once in each run how much the machine can do: by the player's choice, by tables of scores
// or models, or with a default.
#pragma once
#include "TierSelectors.h"
#include "analytics/events/AnalyticsEvent.h"
#include "boot/configuration/IConfigGetter.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

class EventClasses;
struct IAnalytics;
struct ISystemInfo;

// The player's choice, or None.
struct PersistableTier {
    TierType Tier = TierType::None;
    void Members(MemberList& m);
};

struct DeviceTierSelectedEvent : AnalyticsEvent {
    DeviceTierSelectedEvent() = default;
    // Written as ::Tier, because the member named Tier hides the type inside this struct.
    DeviceTierSelectedEvent(const ::Tier& tier, std::string rawModel);

    RequiredParam<std::string> Tier, RawModel;
    RequiredParam<int> Passmark;
    // Threshold holds both limits in one text, such as "3000, 8000".
    RequiredParam<std::string> MappingInfo, DatabaseName, Threshold;

    EventInfo Info() const override { return {.name = "deviceTierSelected"}; }
    void Members(MemberList& m) override;
};

class DeviceTier : public IDeviceTier {
public:
    DeviceTier(IAnalytics& analytics, const ISystemInfo& systemInfo, PassmarkTierSelector scores,
               FallbackTierSelector models, ILocalStorageString& slot);

    const Tier& GetTier() const override;
    void SetTierAndQuit(TierType type) override;
    // None counts as no choice, so the next run asks the tables again.
    void UseDefaultTierAndQuit() override { SetTierAndQuit(TierType::None); }

private:
    Tier Decide(const std::string& rawModel) const;

    IAnalytics& analytics_;
    const ISystemInfo& systemInfo_;
    const PassmarkTierSelector scores_;
    const FallbackTierSelector models_;
    // Must stay above chosen_, which is loaded through it in the constructor.
    LocalStorageJSONObject<PersistableTier> storage_;
    // Can differ from the tier of this run after SetTierAndQuit, until the game has quit.
    TierType chosen_;
    // Mutable because GetTier is const but decides on demand. It's never assigned again, so the
    // reference that GetTier returns stays valid as long as this object.
    mutable std::optional<Tier> tier_;  // set by the first call of GetTier
};

class TieredPerformanceSystem {
public:
    TieredPerformanceSystem(IConfigGetter<TieredPerformanceConfig>& configuration,
                            IAnalytics& analytics, ISystemInfo& systemInfo);

private:
    // Must stay above deviceTier, whose constructor already loads the player's choice from this
    // slot.
    PlayerPrefsSignedString slot_{"TieredPerformance", "PersistedTier"};

public:
    // Public so that Register.cpp can offer it as IDeviceTier.
    DeviceTier deviceTier;
};

void AddDeviceTierEvents(EventClasses& events);
