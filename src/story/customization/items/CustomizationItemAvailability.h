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

    // True if this is one of the variations that suit the customizable best. They are free there.
    bool IsPreferred(const ICustomizable& customizable, const std::string& variationId) const;
};

class CustomizationItemAvailabilityProvider final : public ICustomizationAvailabilityProvider {
public:
    explicit CustomizationItemAvailabilityProvider(const CustomizationItemServices& services)
        : services_(services) {}

    bool IsVariationAvailable(const SharedCustomizable& customizable,
                              const SharedVariation& variation) const override;
    // True if the variation is free here, or if the player owns copies, even if all are used
    // elsewhere.
    bool IsVariationVisible(const SharedCustomizable& customizable,
                            const SharedVariation& variation) const override;
    bool IsVariationPreferred(const SharedCustomizable& customizable,
                              const SharedVariation& variation) const override;

private:
    bool IsFree(const ICustomizable& customizable, const ICustomizableVariation& variation) const;
    const CustomizationItemServices& services_;
};

// Uses up a copy of each chosen item that isn't free. When a view shows variations, marks the
// available ones as seen.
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
