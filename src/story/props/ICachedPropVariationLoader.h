// Loads furniture in advance, so that it appears at once when the player tries it.
#pragma once
#include "foundation/fibers/routine.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

struct ICachedPropVariationLoader {
    virtual ~ICachedPropVariationLoader() = default;
    virtual Routine CacheVariations(std::vector<SharedVariation> variations) = 0;
    virtual void ClearCache() = 0;
};
