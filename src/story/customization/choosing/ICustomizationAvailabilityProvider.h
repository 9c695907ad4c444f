// What of a customizable the player may take. Each provider can refuse; without one, all is free.
#pragma once
#include "story/customization/core/SharedCustomizable.h"

struct ICustomizationAvailabilityProvider {
    virtual ~ICustomizationAvailabilityProvider() = default;
    virtual bool IsVariationAvailable(const SharedCustomizable& customizable,
                                      const SharedVariation& variation) const = 0;
    virtual bool IsVariationVisible(const SharedCustomizable& customizable,
                                    const SharedVariation& variation) const = 0;
    virtual bool IsVariationPreferred(const SharedCustomizable& customizable,
                                      const SharedVariation& variation) const = 0;
};

// Other rooms ask all of them through this.
struct ICustomizationAvailabilityProviderRegistry : ICustomizationAvailabilityProvider {
    virtual void Register(const ICustomizationAvailabilityProvider& provider) = 0;
};
