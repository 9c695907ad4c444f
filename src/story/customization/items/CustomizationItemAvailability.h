// Decides which items the player can put on something, and uses up copies of those that are chosen.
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

    // Whether the variation suits the customizable best. It's then free there.
    bool IsPreferred(const ICustomizable& customizable, const std::string& variationId) const;
};

class CustomizationItemAvailabilityProvider final : public ICustomizationAvailabilityProvider {
public:
    explicit CustomizationItemAvailabilityProvider(const CustomizationItemServices& services)
        : services_(services) {}

    bool IsVariationAvailable(const SharedCustomizable& customizable,
                              const SharedVariation& variation) const override;
    // True even if all copies are used elsewhere, but not if the player never had one.
    bool IsVariationVisible(const SharedCustomizable& customizable,
                            const SharedVariation& variation) const override;
    bool IsVariationPreferred(const SharedCustomizable& customizable,
                              const SharedVariation& variation) const override;

private:
    bool IsFree(const ICustomizable& customizable, const ICustomizableVariation& variation) const;
    const CustomizationItemServices& services_;
};

// Uses up a copy of each chosen item, and marks the variations that the view has shown as seen.
class CustomizationItemApplyController {
public:
    CustomizationItemApplyController(
        const CustomizationItemServices& services, const ICustomizationModel& customizationModel,
        const ICustomizationAvailabilityProvider& customizationItemAvailabilityProvider,
        IChooseCustomizationFlowEvents& events);

private:
    void OnCustomizationChosen(const ICustomizable& customizable) const;

    const CustomizationItemServices& services_;
    const ICustomizationModel& customizationModel_;
    const Connection chosen_, seen_;
};
