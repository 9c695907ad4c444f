#pragma once
#include "story/customization/choosing/ICustomizableVariationButtonFactory.h"

struct ICustomizationAvailabilityProvider;
struct ICustomizationItemRetriever;

// Creates buttons for items and for "nothing". Items that the player doesn't own get none, unless
// they're free.
class CustomizationItemVariationButtonFactory final : public ICustomizableVariationButtonFactory {
public:
    CustomizationItemVariationButtonFactory(const ICustomizationItemRetriever& itemRetriever,
                                            const ICustomizationAvailabilityProvider& availability)
        : itemRetriever_(itemRetriever), availability_(availability) {}

    int Order() const override { return 0; }
    bool IsExcluded(const SharedCustomizable& customizable,
                    const SharedVariation& variation) const override;
    std::unique_ptr<Node> TryCreateButton(const SharedCustomizable& customizable,
                                          const SharedVariation& variation) override;

private:
    const ICustomizationItemRetriever& itemRetriever_;
    const ICustomizationAvailabilityProvider& availability_;
};
