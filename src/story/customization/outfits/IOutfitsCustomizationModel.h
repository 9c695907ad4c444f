// Clothes that players can buy. An outfit has the same id as the variation that it unlocks.
#pragma once
#include <string>

struct IOutfitsCustomizationModel {
    virtual ~IOutfitsCustomizationModel() = default;
    virtual bool IsPurchased(const std::string& id) const = 0;
    virtual bool IsPurchasable(const std::string& id) const = 0;  // even if it has been bought
    virtual int GetPrice(const std::string& id) const = 0;
};
