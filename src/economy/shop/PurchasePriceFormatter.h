/*
 * Holds one price source per kind of purchase and forwards each request to the matching one.
 */
#pragma once
#include "IPurchasePriceFormatter.h"

#include <map>
#include <typeindex>

class PurchasePriceFormatter : public IPurchasePriceFormatter {
public:
    void RegisterPriceFormatter(const IPurchasePriceFormatterSource& source) override;
    std::string GetFormattedPrice(const Purchase& purchase) const override;
    float GetPrice(const Purchase& purchase) const override;
    float GetPricePerItem(const Purchase& purchase) const override;

private:
    const IPurchasePriceFormatterSource* Find(const Purchase& purchase) const;
    /* Doesn't own the sources. They must live as long as prices are asked for. */
    std::map<std::type_index, const IPurchasePriceFormatterSource*> sources_;
};
