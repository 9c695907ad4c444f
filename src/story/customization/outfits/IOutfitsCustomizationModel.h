// Clothes that are bought. The id of an outfit is that of the variation which it unlocks.
#pragma once
#include <string>

struct IOutfitsCustomizationModel {
    virtual ~IOutfitsCustomizationModel() = default;
    virtual bool IsPurchased(const std::string& id) const = 0;
    virtual bool IsPurchasable(const std::string& id) const = 0;  // also when it has been bought
    virtual int GetPrice(const std::string& id) const = 0;
};
