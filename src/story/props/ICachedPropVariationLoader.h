// Loads all furniture that the player can choose in advance, so that each touch shows it at once.
#pragma once
#include "foundation/fibers/routine.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

struct ICachedPropVariationLoader {
    virtual ~ICachedPropVariationLoader() = default;
    virtual Routine CacheVariations(std::vector<SharedVariation> variations) = 0;
    virtual void ClearCache() = 0;
};
