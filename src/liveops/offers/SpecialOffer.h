// One offer, found by its id. You can keep this object, because it reads the current data each
// time. To sell exactly what a screen has shown, copy that first, see OfferOnSale.
#pragma once
#include "SpecialOffersHandler.h"
#include "liveops/features/IFeatureManager.h"

struct IProducts;
struct ISpecialOfferValidator;
struct IUrlCacher;
class Texture;

struct SpecialOfferServices {
    IFeatureManager& featureManager;
    const SpecialOffersHandler& handler;
    const IProducts& products;
    const IUrlCacher& pictureCache;
    const ISpecialOfferValidator& validator;
};

class SpecialOffer {
public:
    static constexpr auto DEFAULT_OFFER_LOCATION = "MapIdle";

    SpecialOffer(const SpecialOfferServices& services, std::string featureInstanceId)
        : services_(&services), id_(std::move(featureInstanceId)) {}

    const std::string& FeatureInstanceId() const { return id_; }
    std::string GetLocation() const { return DEFAULT_OFFER_LOCATION; }

    // ---- time
    bool IsActivated() const { return GetActivatedInstanceData() != nullptr; }
    bool CanActivate() const;
    void Activate() const;
    int GetSecondsLeft() const;       // also 0 before it begins
    std::string GetTimeLeft() const;  // "1d 5h", "02:59:07" or "Ended"
    std::int64_t GetLastShowingTimeStamp() const;
    void SetLastShowingTimeStamp() const;
    int GetPriority() const { return GetMetaData()->Overview.Priority; }
    int GetLevelRequired() const { return GetMetaData()->Overview.LevelRequired; }
    bool IsPersonalised() const { return id_.starts_with("smartoffer_"); }

    // Says what is wrong with the offer. Empty if it's valid.
    std::string GetValidationInfo() const;
    bool IsValid() const { return GetValidationInfo().empty(); }

    // ---- contents
    // Never null. If the offer no longer exists or can't be read, all members have their default
    // values.
    std::shared_ptr<const SpecialOfferMetaData> GetMetaData() const;
    std::string GetAnalyticsId() const { return GetMetaData()->Overview.AnalyticsId; }
    std::vector<GameItemAmount> GetReward() const { return GetMetaData()->Rewards.Reward; }
    // "500xInventory.Coin,2xInventory.BoosterBomb"
    std::string GetCommaSeparatedRewardList() const;
    // The rewards, and a marker that leads a late payment back to this offer.
    GameItemsPackage GetRewardsAsGameItemsPackage() const;
    // Null if the offer names no picture, transparent if the file isn't on this machine.
    std::shared_ptr<const Texture> LoadTexture() const {
        return Load(GetMetaData()->Overview.TextureURL);
    }
    std::shared_ptr<const Texture> LoadButtonTexture() const {
        return Load(GetMetaData()->Overview.ButtonTextureURL);
    }

    // ---- price
    SpecialOfferTypeEnum GetType() const { return GetMetaData()->Overview.SpecialOfferType; }
    bool IsFree() const { return GetType() == SpecialOfferTypeEnum::Free; }
    std::string GetPriceNow() const;             // "€3.49" or "900"; empty for free offers
    std::string GetPriceBefore() const;          // "€4.99" or "1200"; empty if there is none
    std::string GetIAPIdentifierNow() const;     // the id of the product in the store
    std::string GetIAPIdentifierBefore() const;  // empty if there is none
    std::optional<int> GetCoinPriceNow() const;  // nullopt if the text isn't a number
    std::optional<int> GetCoinPriceBefore() const;

    // ---- purchases
    int PurchasesLeft() const;  // 0 unless the offer is active
    bool PendingPurchaseExists() const { return TypeData().HasPendingPurchase(id_); }
    // Call this just before the player sees the goods of a purchase.
    void ConsumePendingPurchase() const;
    bool ShouldDeactivate() const;  // after a purchase: true if nothing is left to buy

private:
    ActivatedFeature GetActivatedInstanceData() const {
        return services_->featureManager.GetActivatedFeature(services_->handler, id_);
    }
    std::optional<FeatureData> GetFeatureData() const;
    std::shared_ptr<SpecialOfferInstanceCustomData> GetInstanceCustomData() const;
    SpecialOfferCustomData& TypeData() const {
        return services_->featureManager.GetFeatureTypeCustomData(services_->handler);
    }
    std::shared_ptr<const Texture> Load(const std::string& url) const;
    std::string PriceOf(const std::string& fullIdentifier) const;

    const SpecialOfferServices* services_;
    std::string id_;
};

// Reads a price in coins. An empty string is 0. Returns nullopt if the string isn't a number.
std::optional<int> ReadCoinPrice(const std::string& text);
