// Special offers as live features, several of which can be active at once. Also defines what is
// saved about each offer, and about purchases whose goods the player hasn't seen yet.
#pragma once
#include "SpecialOfferRecords.h"
#include "economy/grants/IGameItemConsumer.h"

struct IFeatureManager;
template <class T> struct IConfigGetter;

struct SpecialOfferInstanceCustomData : FeatureInstanceCustomData {
    std::int64_t DidShowTimeStamp = 0;  // when it was last opened, in seconds since 1970
    int PurchasesLeft = 0;              // at 1 or below, the next purchase ends the offer

    void Members(MemberList& m) override;
};

struct SpecialOfferCustomData : FeatureTypeCustomData {
    std::int64_t GlobalCooldownTimestamp = 0;   // when any offer was last opened
    std::vector<std::string> PendingPurchases;  // ids of offers; the same id can occur twice

    void AddPendingPurchase(std::string featureInstanceId) {
        PendingPurchases.push_back(std::move(featureInstanceId));
    }
    int CountPendingPurchases(std::string_view featureInstanceId) const;
    bool HasPendingPurchase(std::string_view featureInstanceId) const {
        return CountPendingPurchases(featureInstanceId) > 0;
    }
    void RemovePendingPurchase(std::string_view featureInstanceId);  // removes one entry

    void Members(MemberList& m) override;
};

class SpecialOffersHandler
    : public FeatureTypeHandler<SpecialOfferInstanceCustomData, SpecialOfferMetaData,
                                SpecialOfferCustomData>,
      public IFeatureNotifications {
public:
    static constexpr auto type = "special-offer";

    SpecialOffersHandler(const IFeatureManager& featureManager,
                         const IConfigGetter<SpecialOffersConfig>& config)
        : featureManager_(featureManager), config_(config) {}

    std::string_view FeatureType() const override { return type; }
    bool AllowMultipleFeatureInstances() const override { return true; }
    int MetaDataVersion() const override { return 11; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int fromVersion,
                                        int toVersion) const override;

    SpecialOfferInstanceCustomData NewFeatureInstanceCustomData(
        const FeatureData& featureData) const override;
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    void MergeFeatureInstanceStates(SpecialOfferInstanceCustomData& toMerge,
                                    const SpecialOfferInstanceCustomData& current,
                                    const SpecialOfferInstanceCustomData& cloud) const override;
    void MergeFeatureTypeState(SpecialOfferCustomData& toMerge,
                               const SpecialOfferCustomData& current,
                               const SpecialOfferCustomData& cloud) const override;

    std::optional<FeatureNotificationSettings> GetFeatureNotificationSettings() const override;
    std::string GetNotificationText(TimeSpan beforeTheEnd,
                                    const ActivatedFeatureInstanceData& instance) const override;

private:
    const IFeatureManager& featureManager_;
    const IConfigGetter<SpecialOffersConfig>& config_;
};

// Each package that is sold also contains the item "special-offer.ID", which is only a marker. When
// the payment arrives, even in a later run of the game, the marker adds the offer to
// PendingPurchases.
class SpecialOffersGameItemConsumer : public IGameItemConsumer {
public:
    SpecialOffersGameItemConsumer(IFeatureManager& featureManager,
                                  const SpecialOffersHandler& handler)
        : featureManager_(featureManager), handler_(handler) {}

    static GameItemAmount MarkerOf(const std::string& featureInstanceId) {
        return {{SpecialOffersHandler::type, featureInstanceId}, 1};
    }

    std::string DomainId() const override { return SpecialOffersHandler::type; }
    std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const override;
    std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) override;

private:
    IFeatureManager& featureManager_;
    const SpecialOffersHandler& handler_;
};
