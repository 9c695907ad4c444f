// One offer, by its id. It holds nothing and asks each time, so it may be kept: whoever sells what
// a screen has shown takes that along.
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
    const IUrlCacher& pictures;
    const ISpecialOfferValidator& validator;
};

class SpecialOffer {
public:
    static constexpr auto DEFAULT_OFFER_LOCATION = "MapIdle";

    SpecialOffer(const SpecialOfferServices& services, std::string featureInstanceId)
        : s_(&services), id_(std::move(featureInstanceId)) {}

    const std::string& FeatureInstanceId() const { return id_; }
    std::string GetLocation() const { return DEFAULT_OFFER_LOCATION; }

    // ---- when
    bool IsActivated() const { return GetActivatedInstanceData() != nullptr; }
    bool CanActivate() const;
    void Activate() const;
    int GetSecondsLeft() const;       // 0 before it begins, too
    std::string GetTimeLeft() const;  // "1d 5h", "02:59:07" or "Ended"
    std::int64_t GetLastShowingTimeStamp() const;
    void SetLastShowingTimeStamp() const;
    int GetPriority() const { return GetMetaData()->Overview.Priority; }
    int GetLevelRequired() const { return GetMetaData()->Overview.LevelRequired; }
    bool IsPersonalised() const { return id_.starts_with("smartoffer_"); }

    // Empty, or all that is wrong with it.
    std::string GetValidationInfo() const;
    bool IsValid() const { return GetValidationInfo().empty(); }

    // ---- what
    // Of one that is gone everything is empty.
    std::shared_ptr<const SpecialOfferMetaData> GetMetaData() const;
    std::string GetAnalyticsId() const { return GetMetaData()->Overview.AnalyticsId; }
    std::vector<GameItemAmount> GetReward() const { return GetMetaData()->Rewards.Reward; }
    std::string GetCommaSeparatedRewardList()
        const;  // "500xInventory.Coin,2xInventory.BoosterBomb"
    // … and what lets a late payment find the offer.
    GameItemsPackage GetRewardsAsGameItemsPackage() const;
    // Null when the picture isn't on this machine.
    std::shared_ptr<const Texture> LoadTexture() const {
        return Load(GetMetaData()->Overview.TextureURL);
    }
    std::shared_ptr<const Texture> LoadButtonTexture() const {
        return Load(GetMetaData()->Overview.ButtonTextureURL);
    }

    // ---- for what
    SpecialOfferTypeEnum GetType() const { return GetMetaData()->Overview.SpecialOfferType; }
    bool IsFree() const { return GetType() == SpecialOfferTypeEnum::Free; }
    std::string GetPriceNow() const;             // for the player's eyes
    std::string GetPriceBefore() const;          // the same; empty: there is none
    std::string GetIAPIdentifierNow() const;     // as the store knows it
    std::string GetIAPIdentifierBefore() const;  // empty: there is none
    std::optional<int> GetCoinPriceNow() const;  // none: what is written there is no number
    std::optional<int> GetCoinPriceBefore() const;

    // ---- purchases
    int PurchasesLeft() const;  // 0 until it is active
    bool PendingPurchaseExists() const { return TypeData().HasPendingPurchase(id_); }
    // The player has seen the goods of one.
    void ConsumePendingPurchase() const;
    bool ShouldDeactivate() const;  // all that may be bought is bought

private:
    ActivatedFeature GetActivatedInstanceData() const {
        return s_->featureManager.GetActivatedFeature(s_->handler, id_);
    }
    std::optional<FeatureData> GetFeatureData() const;
    std::shared_ptr<SpecialOfferInstanceCustomData> GetInstanceCustomData() const;
    SpecialOfferCustomData& TypeData() const {
        return s_->featureManager.GetFeatureTypeCustomData(s_->handler);
    }
    std::shared_ptr<const Texture> Load(const std::string& url) const;
    std::string PriceOf(const std::string& fullIdentifier) const;

    const SpecialOfferServices* s_;
    std::string id_;
};

// A price as it is written: nothing is 0.
std::optional<int> ReadCoinPrice(const std::string& text);
