// Prices of purchases, for buttons and comparisons.
#pragma once
#include <string>
#include <typeinfo>

struct Purchase;

// Formats the prices of one kind of purchase.
struct IPurchasePriceFormatterSource {
    virtual ~IPurchasePriceFormatterSource() = default;
    virtual const std::type_info& PurchaseType() const = 0;
    virtual std::string GetFormattedPrice(const Purchase& purchase) const = 0;
    virtual float GetPrice(const Purchase& purchase) const = 0;
    virtual float GetPricePerItem(const Purchase& purchase) const = 0;
};

// Formats the prices of all kinds. A kind without a source gets an empty string and the price 0.
struct IPurchasePriceFormatter {
    virtual ~IPurchasePriceFormatter() = default;
    virtual void RegisterPriceFormatter(const IPurchasePriceFormatterSource& source) = 0;
    virtual std::string GetFormattedPrice(const Purchase& purchase) const = 0;
    virtual float GetPrice(const Purchase& purchase) const = 0;
    virtual float GetPricePerItem(const Purchase& purchase) const = 0;
};

// The price divided by the number of all items, or the whole price if there are none.
float PricePerItem(float price, const Purchase& purchase);
