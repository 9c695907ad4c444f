// Decides which variations players can choose. Each provider can refuse; without any, every
// variation can be chosen.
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

// Other rooms use this to ask all providers.
struct ICustomizationAvailabilityProviderRegistry : ICustomizationAvailabilityProvider {
    virtual void Register(const ICustomizationAvailabilityProvider& provider) = 0;
};
