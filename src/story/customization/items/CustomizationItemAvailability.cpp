/*
 * Decides which variations are offered for a customizable and books the choice afterwards. The
 * provider lets everything pass that is free there and looks at numbers of copies just for the
 * rest. The apply controller listens to the events of the choosing flow: a chosen item that isn't
 * free is recorded with ApplyItem, which is what IsFree later asks about through IsItemApplied.
 * Its other handler uses the provider's answer to decide which of the shown variations lose their
 * "new" state.
 */
#include "CustomizationItemAvailability.h"

#include "IAppliedItemsModel.h"
#include "ICustomizationItemRetriever.h"
#include "ICustomizationItemsModel.h"
#include "foundation/collections/contains.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"

bool CustomizationItemServices::IsPreferred(const ICustomizable& customizable,
                                            const std::string& variationId) const {
    // A customizable without a list of preferred variations gives null here, which counts as "not
    // preferred".
    const auto* const ids = customizablesRegistry.TryGetPreferredVariationIds(customizable.Id());
    return ids && Contains(*ids, variationId);
}

// ---------------------------------------------------------------- what the player can choose
// True if it isn't an item, has been used here before, or suits the customizable best. Must match
// the conditions in OnCustomizationChosen, otherwise free items use up copies.
bool CustomizationItemAvailabilityProvider::IsFree(const ICustomizable& customizable,
                                                   const ICustomizableVariation& variation) const {
    return !services_.customizationItemRetriever.GetCustomizationItem(variation) ||
           services_.appliedItemsModel.IsItemApplied(customizable.Id(), variation.Id()) ||
           services_.IsPreferred(customizable, variation.Id());
}

bool CustomizationItemAvailabilityProvider::IsVariationAvailable(
    const SharedCustomizable& customizable, const SharedVariation& variation) const {
    // The number of copies matters just for items that aren't free, so a preferred item can be
    // taken with 0 copies.
    return IsFree(*customizable, *variation) ||
           services_.availableCustomizationItemModel.GetNumAvailable(variation->Id()) > 0;
}

bool CustomizationItemAvailabilityProvider::IsVariationVisible(
    const SharedCustomizable& customizable, const SharedVariation& variation) const {
    // Asks for the copies owned, not for those left. With 2 copies that are both used elsewhere,
    // GetAmount is 2 and GetNumAvailable is 0: the variation is shown but isn't available.
    return IsFree(*customizable, *variation) ||
           services_.customizationItemsModel.GetAmount(variation->Id()) > 0;
}

bool CustomizationItemAvailabilityProvider::IsVariationPreferred(
    const SharedCustomizable& customizable, const SharedVariation& variation) const {
    return services_.IsPreferred(*customizable, variation->Id());
}

// ---------------------------------------------------------------- what the player has chosen
CustomizationItemApplyController::CustomizationItemApplyController(
    const CustomizationItemServices& services, const ICustomizationModel& customizationModel,
    const ICustomizationAvailabilityProvider& customizationItemAvailabilityProvider,
    IChooseCustomizationFlowEvents& events)
    : services_(services),
      customizationModel_(customizationModel),
      chosen_(events.CustomizationChosen.Connect([this](const ChosenCustomization& chosen) {
          OnCustomizationChosen(*chosen.customizable);
      })),
      // Variations that players couldn't choose stay new until they can.
      seen_(events.VariationsSeen.Connect(
          [&items = services.customizationItemsModel,
           &provider = customizationItemAvailabilityProvider](
              const SharedCustomizable& customizable, const std::vector<SharedVariation>& shown) {
              // The lambda refers to the items model and the provider directly, so both must live
              // as long as this connection.
              for (const SharedVariation& variation : shown)
                  if (!variation->Id().empty() && variation->IsUserSelectable() &&
                      provider.IsVariationAvailable(customizable, variation))
                      items.SetSeen(variation->Id(), true);
          })) {}

void CustomizationItemApplyController::OnCustomizationChosen(
    const ICustomizable& customizable) const {
    // There are two levels of "nothing": no entry for the customizable, or an entry without a
    // variation. Both end up as an empty id here and lead to the return below.
    const OptionalId id =
        customizationModel_.TryGetVariation(customizable.Id()).value_or(std::nullopt);
    const SharedVariation variation = id ? customizable.GetVariation(*id) : nullptr;
    // This is IsFree spelled out, after a null check that must come first because the variation is
    // dereferenced. A free choice returns here and uses up no copy.
    if (!variation || !services_.customizationItemRetriever.GetCustomizationItem(*variation) ||
        services_.appliedItemsModel.IsItemApplied(customizable.Id(), *id) ||
        services_.IsPreferred(customizable, *id))
        return;
    services_.customizationItemsModel.SetSeen(customizable.Id(), true);
    // Once this pair is recorded, choosing the same item here again stops at IsItemApplied above
    // and costs no second copy.
    services_.appliedItemsModel.ApplyItem(customizable.Id(), *id);
}
