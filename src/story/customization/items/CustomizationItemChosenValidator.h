// Accepts free choices. For the others, runs a flow that confirms the use of a copy, or sells a
// copy or an outfit.
#pragma once
#include "story/customization/IConfirmItemFlowFactory.h"
#include "story/customization/choosing/IChosenCustomizationValidator.h"
#include "story/customization/outfits/IOutfitsBuyConfirmationFlowFactory.h"

struct CustomizationItemServices;
struct ICustomizationAvailabilityProvider;
struct IOutfitsCustomizationModel;

class CustomizationItemChosenValidator final : public IChosenCustomizationValidator {
public:
    struct Flows {
        IApplyCustomizationItemFlowFactory& apply;
        INotEnoughCustomizationItemFlowFactory& notEnough;
        IOutfitsBuyConfirmationFlowFactory& buyOutfit;
    };
    CustomizationItemChosenValidator(const CustomizationItemServices& services,
                                     const ICustomizationAvailabilityProvider& availability,
                                     const IOutfitsCustomizationModel& outfitsModel,
                                     const Flows& flows)
        : services_(services),
          availability_(availability),
          outfitsModel_(outfitsModel),
          flows_(flows) {}

    Routine ValidateSelection(SharedCustomizable customizable, SharedVariation variation,
                              EnumeratorResult<ChosenCustomizationValidatorResult> result) override;

private:
    // The factory of the flow to run first, or null if the variation is free.
    IConfirmItemFlowFactory* FindConfirmFlow(const SharedCustomizable& customizable,
                                             const SharedVariation& variation) const;

    const CustomizationItemServices& services_;
    const ICustomizationAvailabilityProvider& availability_;
    const IOutfitsCustomizationModel& outfitsModel_;
    const Flows flows_;
};
