// Formats the prices of offers as text.
#pragma once
#include "SpecialOfferRecords.h"

struct IProducts;

class PriceFormatter {
public:
    explicit PriceFormatter(const IProducts& products) : products_(products) {}

    // "€3.49" (formatted by the store), "[C] 900" or "FREE". Empty if the store lacks the product.
    std::string GetPrice(SpecialOfferTypeEnum specialOfferType, const std::string& iapIdentifier,
                         int coinsPrice) const;

private:
    const IProducts& products_;
};
