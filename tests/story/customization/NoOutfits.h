// For tests without outfits for sale.
#pragma once
#include "story/customization/outfits/IOutfitsCustomizationModel.h"

struct NoOutfits final : IOutfitsCustomizationModel {
    bool IsPurchased(const std::string&) const override { return false; }
    bool IsPurchasable(const std::string&) const override { return false; }
    int GetPrice(const std::string&) const override { return 0; }
};
