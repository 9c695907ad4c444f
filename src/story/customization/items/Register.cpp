#include "CustomizationItemsSystem.h"
#include "NothingForSale.h"
#include "cloud/sync/ConfigurationSections.h"
#include "engine/node/content_check.h"
#include "persistence/settings/SettingsSections.h"

void RegisterCustomizationItems(Container& c) {
    AddSettings<CustomizationItemsPersistableState>(c, "customizationItems", Table::Private);
    AddSettings<AppliedVariationsPersistableState>(c, "appliedVariations", Table::Private);
    AddSection<CustomizationItemsConfig>(c, "CustomizationItems");
    c.AddClass<NothingForSale>("NothingForSale")
        .As<IApplyCustomizationItemFlowFactory, INotEnoughCustomizationItemFlowFactory,
            IOutfitsBuyConfirmationFlowFactory>();

    using System = CustomizationItemsSystem;
    constexpr auto name = "CustomizationItemsSystemBuilder";
    c.Add<System, IUserSettings, IConfigGetter<CustomizationItemsConfig>, ICustomizablesRegistry>(
        name);
    c.Gives(name, &System::customizationItemsModel).As<ICustomizationItemsModel>();
    c.Gives(name, &System::availableCustomizationItemModel).As<IAvailableCustomizationItemModel>();
    c.Gives(name, &System::customizationItemCollection)
        .As<ICustomizationItemCollection, ICustomizationItemRetriever>();
    c.Gives(name, &System::appliedItemsModel).As<IAppliedItemsModel>();
    c.Gives(name, &System::tagsDatabase).As<ITagsDatabase>();
    c.Gives(name, &System::services);
    c.AddClass<CustomizationItemChoices, CustomizationItemServices, ICustomizationModel,
               IChooseCustomizationFlowEvents, IOutfitsCustomizationModel, IVariationSorterRegistry,
               IChosenCustomizationValidatorRegistry, ICustomizationAvailabilityProviderRegistry,
               IApplyCustomizationItemFlowFactory, INotEnoughCustomizationItemFlowFactory,
               IOutfitsBuyConfirmationFlowFactory>("CustomizationItemChoices");
}

void RegisterCustomizationItemClasses() { RegisterData<TagsDatabase>(TagsDatabase::path); }
