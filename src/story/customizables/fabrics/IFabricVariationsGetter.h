// The fabrics that are offered for something made of cloth.
#pragma once
#include "story/customization/core/SharedCustomizable.h"

#include <string>
#include <vector>

struct IFabricVariationsGetter {
    virtual ~IFabricVariationsGetter() = default;
    // The first variation stands for "no fabric". The others are all fabrics that have all of these
    // tags.
    virtual std::vector<SharedVariation> GetVariations(
        bool defaultIsSelectable, const std::vector<std::string>& tags) const = 0;
};
