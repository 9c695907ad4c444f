/*
 * Builds the item feature in two steps. The first constructor sets up the stored models and the
 * collection, and bundles them with the registry of customizables as `services`. The second takes
 * that bundle, builds helpers that work from one shared availability provider, and enters four of
 * them in the registries for choices.
 */
#include "CustomizationItemsSystem.h"

#include "engine/node/templates.h"

// Members are built in the order of their declaration, not of this list. The available model and
// the collection, which are missing here, come from their declarations and exist before `services`
// is filled.
CustomizationItemsSystem::CustomizationItemsSystem(IUserSettings& userSettings,
                                                   IConfigGetter<CustomizationItemsConfig>& config,
                                                   const ICustomizablesRegistry& registry)
    : defaultsProvider_(config),
      appliedItemsModel(userSettings),
      customizationItemsModel(userSettings, defaultsProvider_),
      services{customizationItemsModel, appliedItemsModel, availableCustomizationItemModel,
               customizationItemCollection, registry} {
    // If the templates hold no such data, `tagsDatabase` stays as default-constructed.
    if (const auto* const tags = Templates::Current().FindData<TagsDatabase>(TagsDatabase::path))
        tagsDatabase = *tags;
}

CustomizationItemChoices::CustomizationItemChoices(
    const CustomizationItemServices& services, const ICustomizationModel& customizationModel,
    IChooseCustomizationFlowEvents& events, const IOutfitsCustomizationModel& outfitsModel,
    IVariationSorterRegistry& sorters, IChosenCustomizationValidatorRegistry& validators,
    ICustomizationAvailabilityProviderRegistry& availabilityProviders,
    ICustomizableVariationButtonFactoryRegistry& buttonFactories,
    IApplyCustomizationItemFlowFactory& applyFlows,
    INotEnoughCustomizationItemFlowFactory& notEnoughFlows,
    IOutfitsBuyConfirmationFlowFactory& outfitFlows)
    : availabilityProvider_(services),
      applyController_(services, customizationModel, availabilityProvider_, events),
      buttonFactory_(services.customizationItemRetriever, availabilityProvider_),
      variationSorter_(services, outfitsModel),
      chosenValidator_(services, availabilityProvider_, outfitsModel,
                       {applyFlows, notEnoughFlows, outfitFlows}) {
    // Registering waits for the body, because by then every helper is complete.
    sorters.RegisterSorter(variationSorter_);
    validators.Register(chosenValidator_);
    availabilityProviders.Register(availabilityProvider_);
    buttonFactories.Register(buttonFactory_);
}
