// What a purchase costs, for buttons and for comparing.
#pragma once
#include <string>
#include <typeinfo>

struct Purchase;

// Of one kind of purchase.
struct IPurchasePriceFormatterSource {
    virtual ~IPurchasePriceFormatterSource() = default;
    virtual const std::type_info& PurchaseType() const = 0;
    virtual std::string GetFormattedPrice(const Purchase& purchase) const = 0;
    virtual float GetPrice(const Purchase& purchase) const = 0;
    virtual float GetPricePerItem(const Purchase& purchase) const = 0;
};

// Of all kinds. One without a source has no text and costs 0.
struct IPurchasePriceFormatter {
    virtual ~IPurchasePriceFormatter() = default;
    virtual void RegisterPriceFormatter(const IPurchasePriceFormatterSource& source) = 0;
    virtual std::string GetFormattedPrice(const Purchase& purchase) const = 0;
    virtual float GetPrice(const Purchase& purchase) const = 0;
    virtual float GetPricePerItem(const Purchase& purchase) const = 0;
};

// The price of one piece, whatever the pieces are. Without any it's the whole price.
float PricePerItem(float price, const Purchase& purchase);
