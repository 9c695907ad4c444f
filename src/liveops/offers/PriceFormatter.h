// What something costs, as text for labels of the toolkit.
#pragma once
#include "SpecialOfferRecords.h"

struct IProducts;

class PriceFormatter {
public:
    explicit PriceFormatter(const IProducts& products) : products_(products) {}

    // "€3.49" as the store has it, "[C] 900" or "FREE". Empty: the store doesn't know the product.
    std::string GetPrice(SpecialOfferTypeEnum specialOfferType, const std::string& iapIdentifier,
                         int coinsPrice) const;

private:
    const IProducts& products_;
};
