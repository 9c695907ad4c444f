// Everything for the player's items. Each kind registers with the collection when the game starts.
#pragma once
#include "AppliedItemsModel.h"
#include "CustomizationItemAvailability.h"
#include "CustomizationItemChosenValidator.h"
#include "CustomizationItemCollection.h"
#include "CustomizationItemVariationButtonFactory.h"
#include "CustomizationItemVariationSorter.h"
#include "CustomizationItemsModel.h"
#include "story/customizables/CustomizationItemDatabase.h"

struct IChosenCustomizationValidatorRegistry;
struct ICustomizationAvailabilityProviderRegistry;
struct ICustomizableVariationButtonFactoryRegistry;
struct IVariationSorterRegistry;

// Holds the models by value, so they live exactly as long as this object. Several members are
// built from earlier ones, so the order of declaration is part of the design.
class CustomizationItemsSystem {
    // Must stay above `customizationItemsModel`, which keeps a reference to it. Being first, it is
    // also destroyed last.
    CustomizationItemDefaultsProvider defaultsProvider_;

public:
    CustomizationItemsSystem(IUserSettings& userSettings,
                             IConfigGetter<CustomizationItemsConfig>& config,
                             const ICustomizablesRegistry& customizablesRegistry);

    // This model and the next come before the available model, whose initializer takes both.
    AppliedItemsModel appliedItemsModel;
    CustomizationItemsModel customizationItemsModel;
    AvailableCustomizationItemModel availableCustomizationItemModel{appliedItemsModel,
                                                                    customizationItemsModel};
    CustomizationItemCollection customizationItemCollection;
    TagsDatabase tagsDatabase;
    // Last, because its initializer takes the models and the collection above.
    CustomizationItemServices services;
};

// Adds items to the choices of looks: how they're sorted, whether they're available, and their
// buttons.
class CustomizationItemChoices {
public:
    // Enters the sorter, the validator, the availability provider and the button factory in their
    // registries, so creating this object is all that is needed to add items to the choices.
    CustomizationItemChoices(const CustomizationItemServices& services,
                             const ICustomizationModel& customizationModel,
                             IChooseCustomizationFlowEvents& events,
                             const IOutfitsCustomizationModel& outfitsModel,
                             IVariationSorterRegistry& sorters,
                             IChosenCustomizationValidatorRegistry& validators,
                             ICustomizationAvailabilityProviderRegistry& availabilityProviders,
                             ICustomizableVariationButtonFactoryRegistry& buttonFactories,
                             IApplyCustomizationItemFlowFactory& applyFlows,
                             INotEnoughCustomizationItemFlowFactory& notEnoughFlows,
                             IOutfitsBuyConfirmationFlowFactory& outfitFlows);

private:
    // Must stay first: the apply controller, the button factory and the validator take it in their
    // constructors. They then agree on what is available.
    const CustomizationItemAvailabilityProvider availabilityProvider_;
    const CustomizationItemApplyController applyController_;
    CustomizationItemVariationButtonFactory buttonFactory_;
    CustomizationItemVariationSorter variationSorter_;
    CustomizationItemChosenValidator chosenValidator_;
};
