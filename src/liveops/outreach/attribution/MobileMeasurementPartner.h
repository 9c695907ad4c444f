// Companies that measure which advertisements players come from: their results and their links.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <optional>
#include <vector>

// The campaign that brought the player to the game.
struct PersistableAttribution {
    std::string Network, AdGroup, Campaign, Creative, ClickLabel;

    void Members(MemberList& m) {
        m("network", Network);
        m("adgroup", AdGroup);
        m("campaign", Campaign);
        m("creative", Creative);
        m("clickLabel", ClickLabel);
    }
};

struct CampaignInfo {
    std::string ID, RequestId, CreativeName;
};

struct AdvertisingInfo {
    std::string GroupContext;
    std::optional<CampaignInfo> Campaign = {};
};

struct IMobileMeasurementPartner {
    virtual ~IMobileMeasurementPartner() = default;
    Event<const PersistableAttribution&> AttributionReceived;

    virtual std::string Name() const = 0;
    // The link for an advertisement of the game gameId, with the token that the partner has issued
    // for it. Returns nullopt if the token is invalid.
    virtual std::optional<std::string> GetClickTrackingUrl(const std::string& gameId,
                                                           const std::string& trackerToken,
                                                           const AdvertisingInfo& info) const = 0;
    virtual std::optional<std::string> GetImpressionTrackingUrl(
        const std::string& gameId, const std::string& trackerToken,
        const AdvertisingInfo& info) const = 0;
};

struct IMobileMeasurementPartnerRegistry {
    virtual ~IMobileMeasurementPartnerRegistry() = default;
    // Registering a partner again has no effect.
    virtual void Register(IMobileMeasurementPartner& partner) = 0;
    virtual const std::vector<IMobileMeasurementPartner*>& GetMeasurementPartners() const = 0;
};

struct IPersistableAttributionCache {
    virtual ~IPersistableAttributionCache() = default;
    Event<> AttributionChanged;
    virtual const PersistableAttribution& GetAttribution() const = 0;
    virtual void SetAttribution(const PersistableAttribution& attribution) = 0;
};

class PersistableAttributionCache : public IPersistableAttributionCache {
public:
    const PersistableAttribution& GetAttribution() const override { return attribution_; }
    void SetAttribution(const PersistableAttribution& attribution) override {
        attribution_ = attribution;
        storage_.Save(attribution_);
        AttributionChanged.Raise();
    }

private:
    PlayerPrefsSignedString slot_{"MobileMeasurementPartner", "Attribution"};
    LocalStorageJSONObject<PersistableAttribution> storage_{slot_};
    PersistableAttribution attribution_ = storage_.Load();
};

class MobileMeasurementPartnerRegistry : public IMobileMeasurementPartnerRegistry {
public:
    explicit MobileMeasurementPartnerRegistry(IPersistableAttributionCache& cache)
        : cache_(cache) {}
    void Register(IMobileMeasurementPartner& partner) override;
    const std::vector<IMobileMeasurementPartner*>& GetMeasurementPartners() const override {
        return partners_;
    }

private:
    IPersistableAttributionCache& cache_;
    std::vector<IMobileMeasurementPartner*> partners_;
    std::vector<Connection> received_;
};

struct MobileMeasurementPartnerSystem {
    PersistableAttributionCache persistableAttributionCache;
    MobileMeasurementPartnerRegistry mobileMeasurementPartnerRegistry{persistableAttributionCache};
};
