/*
 * Checks a choice before it counts. FindConfirmFlow picks the factory that fits the case, or none
 * if the choice is free, and ValidateSelection runs the flow and translates its answer for the
 * caller.
 */
#include "CustomizationItemChosenValidator.h"

#include "CustomizationItemAvailability.h"
#include "IAppliedItemsModel.h"
#include "ICustomizationItemRetriever.h"
#include "foundation/flows/flow.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/outfits/IOutfitsCustomizationModel.h"

IConfirmItemFlowFactory* CustomizationItemChosenValidator::FindConfirmFlow(
    const SharedCustomizable& customizable, const SharedVariation& variation) const {
    const std::string& id = variation->Id();
    // Something that isn't an item is free, unless it's an outfit that is for sale and hasn't been
    // bought.
    if (!services_.customizationItemRetriever.GetCustomizationItem(*variation))
        return outfitsModel_.IsPurchasable(id) && !outfitsModel_.IsPurchased(id) ? &flows_.buyOutfit
                                                                                 : nullptr;
    if (!availability_.IsVariationAvailable(customizable, variation)) return &flows_.notEnough;
    // From here on the item is either free or has a copy left. Just the second case needs the
    // apply flow.
    const bool isHisAlready = services_.appliedItemsModel.IsItemApplied(customizable->Id(), id) ||
                              availability_.IsVariationPreferred(customizable, variation);
    return isHisAlready ? nullptr : &flows_.apply;
}

Routine CustomizationItemChosenValidator::ValidateSelection(
    SharedCustomizable customizable, SharedVariation variation,
    EnumeratorResult<ChosenCustomizationValidatorResult> result) {
    using enum ChosenCustomizationValidatorResult;
    IConfirmItemFlowFactory* const asks = FindConfirmFlow(customizable, variation);
    // This is already set while the flow runs, so callers may read the result only after the
    // routine has ended.
    result.value = Passed;
    if (!asks) co_return;
    EnumeratorResult<ConfirmCustomizationItemResult> answer;
    // The flow gets a copy of the answer object, but copies share their value, so what it writes
    // can be read here.
    co_yield Run(asks->Create(customizable, variation, answer));
    result.value = answer.value == ConfirmCustomizationItemResult::Confirmed   ? Passed
                   : answer.value == ConfirmCustomizationItemResult::Cancelled ? FailedRevert
                                                                               : Failed;
}
