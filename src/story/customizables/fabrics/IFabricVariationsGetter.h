// What something made of cloth may look like.
#pragma once
#include "story/customization/core/SharedCustomizable.h"

#include <string>
#include <vector>

struct IFabricVariationsGetter {
    virtual ~IFabricVariationsGetter() = default;
    // First the one without a fabric, then all fabrics that have all of these tags.
    virtual std::vector<SharedVariation> GetVariations(
        bool defaultIsSelectable, const std::vector<std::string>& tags) const = 0;
};
