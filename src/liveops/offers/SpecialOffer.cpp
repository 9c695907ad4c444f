/*
 * Answers questions about one offer by looking up its data by id on each call. Settings come from
 * the active instance if there is one, otherwise from the calendar. What the player has done comes
 * from the active instance alone, so those methods have a fallback for an inactive offer. Pending
 * purchases are stored per feature type, not per instance, and so they can outlast the offer.
 * Prices are built from the metadata, with the store's product supplying the text for real money.
 */
#include "SpecialOffer.h"

#include "PriceFormatter.h"
#include "SpecialOfferValidation.h"
#include "cloud/prerequisites/IUrlCacher.h"
#include "economy/store/InAppProduct.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "ui/languages/L.h"

#include <algorithm>

std::optional<int> ReadCoinPrice(const std::string& text) {
    // Keeps a missing price apart from an unreadable one: "" gives 0, "900" gives 900 and "abc"
    // gives nullopt.
    return text.empty() ? 0 : ReadNumber<int>(text);
}

// ---------------------------------------------------------------- data from the feature manager
// An active offer keeps the data that it began with, because the calendar may no longer have the
// offer.
std::optional<FeatureData> SpecialOffer::GetFeatureData() const {
    if (const ActivatedFeature active = GetActivatedInstanceData()) return active->GetFeatureData();
    return services_->featureManager.GetFeature(services_->handler, id_);
}

std::shared_ptr<const SpecialOfferMetaData> SpecialOffer::GetMetaData() const {
    // One shared default object stands in for missing or unreadable metadata, so callers can use
    // the result without a null check.
    static const auto none = std::make_shared<const SpecialOfferMetaData>();
    const auto data = GetFeatureData();
    const auto metaData =
        data ? services_->featureManager.GetFeatureInstanceMetaData<SpecialOfferMetaData>(*data)
             : nullptr;
    return metaData ? metaData : none;
}

std::shared_ptr<SpecialOfferInstanceCustomData> SpecialOffer::GetInstanceCustomData() const {
    const ActivatedFeature active = GetActivatedInstanceData();
    // Null while the offer isn't active. Each caller must check this.
    return active ? active->GetCustomInstanceData<SpecialOfferInstanceCustomData>() : nullptr;
}

// ---------------------------------------------------------------- time
bool SpecialOffer::CanActivate() const {
    const auto data = GetFeatureData();
    return data && services_->featureManager.CanActivateFeature(services_->handler, *data);
}

void SpecialOffer::Activate() const {
    if (const auto data = GetFeatureData())
        services_->featureManager.ActivateFeature(services_->handler, *data);
}

int SpecialOffer::GetSecondsLeft() const {
    const ActivatedFeature active = GetActivatedInstanceData();
    // An offer can be past its end but not yet deactivated. The time is then cut off at 0 instead
    // of going negative.
    return active ? std::max(0, services_->featureManager.GetStabilizedTimeLeftToFeatureDurationEnd(
                                    *active))
                  : 0;
}

std::string SpecialOffer::GetTimeLeft() const {
    return L::FormatSecondsAsColumnSeparated(GetSecondsLeft(), L::Get("Ended"),
                                             TimeFormatOptions::DetailedDaysFormatting);
}

std::int64_t SpecialOffer::GetLastShowingTimeStamp() const {
    const auto state = GetInstanceCustomData();
    // 0 means that the offer was never shown, or that it isn't active.
    return state ? state->DidShowTimeStamp : 0;
}

void SpecialOffer::SetLastShowingTimeStamp() const {
    // Uses the server's time rather than the device's clock. Does nothing if the offer isn't
    // active.
    if (const auto state = GetInstanceCustomData())
        state->DidShowTimeStamp = services_->featureManager.ServerTime();
}

std::string SpecialOffer::GetValidationInfo() const {
    return services_->validator.ValidateOffer(*this);
}

// ---------------------------------------------------------------- contents
std::string SpecialOffer::GetCommaSeparatedRewardList() const {
    std::string list;
    // The list is still empty at the first item, so the comma is put before each later item and
    // none is left at the end.
    for (const GameItemAmount& item : GetReward())
        list += Format("{0}{1}x{2}", list.empty() ? "" : ",", item.amount, item.id.ToString());
    return list;
}

GameItemsPackage SpecialOffer::GetRewardsAsGameItemsPackage() const {
    // GetReward returns a copy, so the marker gets into this package but not into the metadata or
    // the reward list for analytics.
    GameItemsPackage package{.items = GetReward()};
    package.items.push_back(SpecialOffersGameItemConsumer::MarkerOf(id_));
    return package;
}

// A lost file gives a transparent picture, so that the offer can still be bought.
std::shared_ptr<const Texture> SpecialOffer::Load(const std::string& url) const {
    return url.empty() ? nullptr : services_->pictureCache.LoadTextureFromCache(url);
}

// ---------------------------------------------------------------- price
std::string SpecialOffer::GetIAPIdentifierNow() const {
    return InAppProductKorvaneInfo::FullIdentifier(GetMetaData()->NewPrice.IapPriceNow);
}

std::string SpecialOffer::GetIAPIdentifierBefore() const {
    return InAppProductKorvaneInfo::FullIdentifier(GetMetaData()->OldPrice.IapPriceBefore);
}

std::optional<int> SpecialOffer::GetCoinPriceNow() const {
    return ReadCoinPrice(GetMetaData()->NewPrice.CoinPriceNow);
}

std::optional<int> SpecialOffer::GetCoinPriceBefore() const {
    return ReadCoinPrice(GetMetaData()->OldPrice.CoinPriceBefore);
}

std::string SpecialOffer::PriceOf(const std::string& fullIdentifier) const {
    // Without an identifier the store isn't asked. The 0 is the price in coins, which the
    // formatter ignores for this type.
    return fullIdentifier.empty() ? ""
                                  : PriceFormatter(services_->products)
                                        .GetPrice(SpecialOfferTypeEnum::IAP, fullIdentifier, 0);
}

std::string SpecialOffer::GetPriceNow() const {
    switch (GetType()) {
        case SpecialOfferTypeEnum::IAP: return PriceOf(GetIAPIdentifierNow());
        // The text from the calendar is passed on as it is, without the prefix that PriceFormatter
        // adds.
        case SpecialOfferTypeEnum::Coins: return GetMetaData()->NewPrice.CoinPriceNow;
        case SpecialOfferTypeEnum::Free: break;
    }
    return "";
}

std::string SpecialOffer::GetPriceBefore() const {
    if (IsFree()) return "";
    if (GetType() == SpecialOfferTypeEnum::IAP) return PriceOf(GetIAPIdentifierBefore());
    const SpecialOfferOldPrice old = GetMetaData()->OldPrice;
    // An offer sold for coins can show an old price in money. If the store gives "€4.99" for that
    // product, it's preferred to the "1200" in coins. If there is no such product, the coins are
    // shown.
    const std::string money =
        PriceOf(InAppProductKorvaneInfo::FullIdentifier(old.CoinPriceBeforeAsIAP));
    return money.empty() ? old.CoinPriceBefore : money;
}

// ---------------------------------------------------------------- purchases
// Subtracts purchases whose goods the player hasn't seen yet. If the offer doesn't say how often it
// can be bought, it can be bought once.
int SpecialOffer::PurchasesLeft() const {
    const auto state = GetInstanceCustomData();
    // With 3 purchases left and 1 pending, the result is 2. A stored 0 counts as 1, so it gives 1
    // with nothing pending and 0 with one pending. The outer max keeps more pending purchases from
    // giving a negative number.
    return state ? std::max(
                       0, std::max(1, state->PurchasesLeft) - TypeData().CountPendingPurchases(id_))
                 : 0;
}

void SpecialOffer::ConsumePendingPurchase() const {
    // Lowers the count and removes the pending purchase together, so PurchasesLeft stays the same:
    // 3 - 1 before and 2 - 0 after. If the offer has ended, there is no count to lower, but the
    // pending purchase must still go.
    if (const auto state = GetInstanceCustomData()) --state->PurchasesLeft;
    TypeData().RemovePendingPurchase(id_);
    services_->featureManager.Save();
}

bool SpecialOffer::ShouldDeactivate() const {
    const auto state = GetInstanceCustomData();
    // Reads the stored count without the minimum of 1 that PurchasesLeft applies. An offer stored
    // with 0 is at -1 after its one purchase and so ends. Before a purchase, that same offer would
    // also give true here, so don't ask earlier.
    return !state || state->PurchasesLeft < 1;
}
