/*
 * Checks whether an offer's goods and prices can be used, and returns the faults as text, where an
 * empty text means valid. CompositeSpecialOfferValidator runs its validators and joins what they
 * report. SpecialOfferInternalValidator checks the rewards with the help of OfferableItems, and
 * then the new and the old price unless the offer is free. Each of its partial checks stops at its
 * first fault, but the partial results are all collected, so one text can name several faults.
 */
#include "SpecialOfferValidation.h"

#include "SpecialOffer.h"
#include "economy/grants/IGivableItems.h"
#include "economy/items/IInventoryService.h"
#include "economy/store/IProducts.h"
#include "foundation/collections/contains.h"
#include "foundation/text/format.h"

#include <set>

// Skips empty entries, so callers can add every result without a test. "No rewards", "" and "Price
// is null" become "No rewards , Price is null".
std::string JoinErrors(const std::vector<std::string>& faults) {
    std::string text;
    for (const std::string& fault : faults)
        if (!fault.empty()) text += (text.empty() ? "" : " , ") + fault;
    return text;
}

std::string CompositeSpecialOfferValidator::ValidateOffer(const SpecialOffer& offer) const {
    std::vector<std::string> faults;
    // All validators run, even after one has found a fault. The pointers are used without a test,
    // so none may be null.
    for (const ISpecialOfferValidator* const validator : validators_)
        faults.push_back(validator->ValidateOffer(offer));
    return JoinErrors(faults);
}

// ---------------------------------------------------------------- goods
bool OfferableItems::IsItemSupported(const GameItemAmount& reward) const {
    static constexpr std::string_view thingsToWear[] = {"HairColours", "Fabrics", "Accessories",
                                                        "Outfits"};
    const GameItemId& id = reward.id;
    // The first two items are accepted by name in any domain, and things to wear by domain alone.
    // An item of the inventory must also exist there.
    const bool isShown = id.item == "UnlimitedLives" || id.item == "ObstacleRemover" ||
                         Contains(thingsToWear, id.domain) ||
                         (id.domain == "Inventory" && inventory_.DoesItemExist(id.item));
    // Being shown isn't enough: the item must also be one that can be given, and an empty text
    // from FindProblem means that it can.
    return isShown && givable_.FindProblem({reward}).empty();
}

// The player sees one entry for each item, so no item may be listed twice.
std::string SpecialOfferInternalValidator::ValidateRewardTypes(
    const std::vector<GameItemAmount>& rewards) const {
    if (rewards.empty()) return "No rewards";
    std::set<std::string> seen;
    for (const GameItemAmount& reward : rewards) {
        // Only the item's name is compared, so the same name in two domains counts as a duplicate
        // too. The insertion reports false if the name was already there.
        if (!seen.insert(reward.id.item).second) return "Only one entry pr reward type is allowed";
        if (reward.amount < 1) return "Amount should be greater than zero";
        if (!items_.IsItemSupported(reward))
            return Format("Not supported reward itemType=({0})", reward.id.item);
    }
    return "";
}

// ---------------------------------------------------------------- prices
bool SpecialOfferInternalValidator::IsIapIdentifierValid(
    const std::string& fullIAPIdentifier) const {
    return products_.GetProductFromIdentifier(fullIAPIdentifier) != nullptr;
}

std::string SpecialOfferInternalValidator::ValidatePrice(const std::string& fullIAPIdentifier,
                                                         std::optional<int> coins,
                                                         SpecialOfferTypeEnum type) const {
    // Only the price that matches the type is checked, so an offer for money may have an
    // unreadable coin price.
    if (type == SpecialOfferTypeEnum::IAP) {
        if (fullIAPIdentifier.empty()) return "Price is null";
        return IsIapIdentifierValid(fullIAPIdentifier) ? "" : "Invalid iapIdentifier";
    }
    if (type == SpecialOfferTypeEnum::Free) return "";
    // This test must come before the value is read below. A price of 0 passes, while -5 doesn't.
    if (!coins) return "Coin price is not a number";
    return *coins < 0 ? "Coin price should not be negative" : "";
}

std::string SpecialOfferInternalValidator::ValidateOldPrice(const SpecialOffer& offer) const {
    const std::string product = offer.GetIAPIdentifierBefore();
    // An old price in money is optional, but a product that is named must exist, whatever the
    // offer's type.
    if (!product.empty() && !IsIapIdentifierValid(product))
        return "Invalid iapIdentifier for old price";
    const bool isForCoins = offer.GetType() == SpecialOfferTypeEnum::Coins;
    // For coins an old price is required, as a number. The other types don't need one.
    return isForCoins && !offer.GetCoinPriceBefore() ? "Old coin price is not a number" : "";
}

std::string SpecialOfferInternalValidator::ValidateOffer(const SpecialOffer& offer) const {
    std::vector<std::string> faults{ValidateRewardTypes(offer.GetReward())};
    // A free offer is judged by its rewards alone, so leftover prices in its data do no harm.
    if (!offer.IsFree()) {
        faults.push_back(
            ValidatePrice(offer.GetIAPIdentifierNow(), offer.GetCoinPriceNow(), offer.GetType()));
        faults.push_back(ValidateOldPrice(offer));
    }
    return JoinErrors(faults);
}
