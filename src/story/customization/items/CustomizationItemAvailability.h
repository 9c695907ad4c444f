// What of the player's items he may put on something, and what becomes of them when he does.
#pragma once
#include "foundation/events/event.h"
#include "story/customization/choosing/ICustomizationAvailabilityProvider.h"

struct ChosenCustomization;
struct IAppliedItemsModel;
struct IAvailableCustomizationItemModel;
struct IChooseCustomizationFlowEvents;
struct ICustomizablesRegistry;
struct ICustomizationItemRetriever;
struct ICustomizationItemsModel;
struct ICustomizationModel;

struct CustomizationItemServices {
    ICustomizationItemsModel& customizationItemsModel;
    IAppliedItemsModel& appliedItemsModel;
    const IAvailableCustomizationItemModel& availableCustomizationItemModel;
    const ICustomizationItemRetriever& customizationItemRetriever;
    const ICustomizablesRegistry& customizablesRegistry;

    // It suits this thing best, and is free there.
    bool IsPreferred(const ICustomizable& customizable, const std::string& variationId) const;
};

class CustomizationItemAvailabilityProvider final : public ICustomizationAvailabilityProvider {
public:
    explicit CustomizationItemAvailabilityProvider(const CustomizationItemServices& services)
        : s_(services) {}

    bool IsVariationAvailable(const SharedCustomizable& customizable,
                              const SharedVariation& variation) const override;
    // Also when all copies are in use elsewhere; not if there never was one.
    bool IsVariationVisible(const SharedCustomizable& customizable,
                            const SharedVariation& variation) const override;
    bool IsVariationPreferred(const SharedCustomizable& customizable,
                              const SharedVariation& variation) const override;

private:
    bool IsFree(const ICustomizable& customizable, const ICustomizableVariation& variation) const;
    const CustomizationItemServices& s_;
};

// Uses up a copy of each item that the player has chosen, and remembers what he has seen.
class CustomizationItemApplyController {
public:
    CustomizationItemApplyController(
        const CustomizationItemServices& services, const ICustomizationModel& customizationModel,
        const ICustomizationAvailabilityProvider& customizationItemAvailabilityProvider,
        IChooseCustomizationFlowEvents& events);

private:
    void OnCustomizationChosen(const ICustomizable& customizable) const;

    const CustomizationItemServices& s_;
    const ICustomizationModel& customizationModel_;
    const Connection chosen_, seen_;
};
