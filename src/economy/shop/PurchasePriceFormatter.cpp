/*
 * Answers questions about prices by passing them to the source registered for the purchase's
 * class, and holds the shared calculation of the price per item.
 */
#include "PurchasePriceFormatter.h"

#include "Purchase.h"

#include <stdexcept>

float PricePerItem(float price, const Purchase& purchase) {
    // 64 bits, so that the sum of several large int amounts doesn't overflow. Amounts of 3 and 2
    // make a price of 10 into 2 per item.
    std::int64_t pieces = 0;
    for (const GameItemAmount& item : purchase.Rewards.items) pieces += item.amount;
    return pieces ? price / float(pieces) : price;
}

void PurchasePriceFormatter::RegisterPriceFormatter(const IPurchasePriceFormatterSource& source) {
    // emplace doesn't replace an existing entry, so the first source stays registered when this
    // throws.
    if (!sources_.emplace(source.PurchaseType(), &source).second)
        throw std::logic_error(
            "Only one IPurchasePriceFormatterSource can be registered per $Purchase type");
}

const IPurchasePriceFormatterSource* PurchasePriceFormatter::Find(const Purchase& purchase) const {
    // Purchase has virtual methods, so typeid gives the class of the actual object. A class
    // derived from CoinPurchase wouldn't find the source for CoinPurchase.
    const auto found = sources_.find(typeid(purchase));
    return found == sources_.end() ? nullptr : found->second;
}

std::string PurchasePriceFormatter::GetFormattedPrice(const Purchase& purchase) const {
    const auto* const source = Find(purchase);
    return source ? source->GetFormattedPrice(purchase) : std::string();
}

float PurchasePriceFormatter::GetPrice(const Purchase& purchase) const {
    const auto* const source = Find(purchase);
    return source ? source->GetPrice(purchase) : 0;
}

float PurchasePriceFormatter::GetPricePerItem(const Purchase& purchase) const {
    const auto* const source = Find(purchase);
    return source ? source->GetPricePerItem(purchase) : 0;
}
