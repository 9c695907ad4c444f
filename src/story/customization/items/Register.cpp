/*
 * Tells the container how to build the item feature, its widgets, the presents and the commands,
 * and registers the classes that are found by name. Each AddClass names a class and then what it
 * is built from, so the container can work out the order of creation itself. One system object
 * owns the item models, and its members are offered separately, which lets all users share the
 * same state. Classes that take many dependencies often get them bundled in a services struct,
 * which is registered like any other class.
 */
#include "CustomizableAttentionWidgetController.h"
#include "CustomizationItemCommands.h"
#include "CustomizationItemFlows.h"
#include "CustomizationItemIcons.h"
#include "CustomizationItemVariationButton.h"
#include "CustomizationItemWidgets.h"
#include "CustomizationItemsSystem.h"
#include "CustomizationPrizeRewardHandler.h"
#include "CustomizationRewards.h"
#include "MoreItemsView.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "persistence/settings/SettingsSections.h"

// Sets up the saved states and the configuration first, then the system that uses them, and last
// the flows for applying and buying items.
void RegisterCustomizationItems(Container& c) {
    // The string names this state's section in the settings, so it has to keep matching what
    // players have already saved.
    AddSettings<CustomizationItemsPersistableState>(c, "customizationItems", Table::Private);
    AddSettings<AppliedVariationsPersistableState>(c, "appliedVariations", Table::Private);
    AddSection<CustomizationItemsConfig>(c, "CustomizationItems");

    using System = CustomizationItemsSystem;
    // Each Provides below repeats this name to say which object the member belongs to.
    constexpr auto name = "CustomizationItemsSystemBuilder";
    c.Add<System, IUserSettings, IConfigGetter<CustomizationItemsConfig>, ICustomizablesRegistry>(
        name);
    // Offers a member of the system under its interface, so that users depend neither on the
    // system nor on the concrete model.
    c.Provides(name, &System::customizationItemsModel).As<ICustomizationItemsModel>();
    c.Provides(name, &System::availableCustomizationItemModel)
        .As<IAvailableCustomizationItemModel>();
    // One object answers to both interfaces: the first finds items by id, the second finds the
    // item behind a variation.
    c.Provides(name, &System::customizationItemCollection)
        .As<ICustomizationItemCollection, ICustomizationItemRetriever>();
    c.Provides(name, &System::appliedItemsModel).As<IAppliedItemsModel>();
    c.Provides(name, &System::tagsDatabase).As<ITagsDatabase>();
    // Offered under its own type, because CustomizationItemChoices and several widgets and
    // commands ask for the whole bundle.
    c.Provides(name, &System::services);
    // The types follow the order of the constructor's parameters. No interface is given, since the
    // object does its work by entering its helpers in registries while it is built.
    c.AddClass<CustomizationItemChoices, CustomizationItemServices, ICustomizationModel,
               IChooseCustomizationFlowEvents, IOutfitsCustomizationModel, IVariationSorterRegistry,
               IChosenCustomizationValidatorRegistry, ICustomizationAvailabilityProviderRegistry,
               ICustomizableVariationButtonFactoryRegistry, IApplyCustomizationItemFlowFactory,
               INotEnoughCustomizationItemFlowFactory, IOutfitsBuyConfirmationFlowFactory>(
        "CustomizationItemChoices");

    c.AddClass<CustomizationItemPurchaseProvider, IInventoryManager, IUserSettings,
               ICustomizationItemsModel>("CustomizationItemPurchaseProvider")
        .As<ICustomizationItemPurchaseProvider>();
    c.AddClass<ApplyCustomizationItemFlowFactory>("ApplyCustomizationItemFlowFactory")
        .As<IApplyCustomizationItemFlowFactory>();
    // Registered as a concrete class, which NotEnoughItemServices below takes directly.
    c.AddClass<BuyCustomizationItemFlow, IShopViewFlowFactory, ICustomizationItemPurchaseProvider,
               ICustomizationItemsModel>("BuyCustomizationItemFlow");
    // Gathers what the next factory needs, so that it has a single dependency.
    c.AddClass<NotEnoughItemServices, IViewStack, ICustomizationItemRetriever,
               BuyCustomizationItemFlow, ICustomizationItemPurchaseProvider,
               ISpendItemAnimationFlowFactory>("NotEnoughItemServices");
    c.AddClass<NotEnoughCustomizationItemFlowFactory, NotEnoughItemServices>(
         "NotEnoughCustomizationItemFlowFactory")
        .As<INotEnoughCustomizationItemFlowFactory>();
}

// Kept apart from the models: the classes here only ask for interfaces and bundles, such as the
// ones that RegisterCustomizationItems provides.
void RegisterCustomizationItemWidgets(Container& c) {
    c.AddClass<AppliedWidgetController, IAppliedItemsModel>("AppliedWidgetController");
    c.AddClass<AvailableCustomizationItemCounterWidgetController, ICustomizationModel,
               CustomizationItemServices>("AvailableCustomizationItemCounterWidgetController");
    // The bundle for the attention widgets' controller, which is registered next with this as its
    // only dependency.
    c.AddClass<CustomizableAttentionServices, ICustomizationItemsModel, ICustomizablesRegistry,
               IChoosableCustomizableFactory, ICustomizableVisualizerRegistry,
               ICustomizableButtonVisibilityRegistry, IUserSettings>(
        "CustomizableAttentionServices");
    c.AddClass<CustomizableAttentionWidgetController, CustomizableAttentionServices>(
        "CustomizableAttentionWidgetController");
    // This factory and the next each take the collection and the registry for their kind, and are
    // offered under no interface here.
    c.AddClass<CustomizationItemRewardIconFactory, ICustomizationItemCollection,
               IRewardIconFactoryRegistry>("CustomizationItemRewardIconFactory");
    c.AddClass<CustomizationItemGameItemVisualsFactory, ICustomizationItemCollection,
               IGameItemVisualsFactoryRegistry>("CustomizationItemGameItemVisualsFactory");
}

// The parts form a chain: the configuration feeds the getter, the getter and the record of given
// presents go into the services, and the handler takes those.
void RegisterCustomizationRewards(Container& c) {
    AddSettings<CustomizationRewardsPersistableState>(c, "customizationRewards", Table::Private);
    AddSection<CustomizationRewardConfig>(c, "CustomizationRewards");
    c.AddClass<CustomizationRewardGetter, IConfigGetter<CustomizationRewardConfig>>(
        "CustomizationRewardGetter");
    c.AddClass<GivenRewardsModel, IUserSettings>("GivenRewardsModel");
    // A plain struct without a constructor, so the types have to follow the order of its fields.
    c.AddClass<CustomizationPrizeServices, IViewStack, CustomizationRewardGetter,
               IRewardWidgetControllerFactory, IGameItemsDistributor, IVisualRewardFactory,
               GivenRewardsModel>("CustomizationPrizeServices");
    // Registers itself with the registry when it is built, which is why no interface is named
    // here.
    c.AddClass<CustomizationPrizeRewardHandler, CustomizationPrizeServices,
               ICustomizationPrizeHandlerRegistry>("CustomizationRewardsSystemBuilder");
}

// The two command classes take Commands first, then the services that they work on.
void RegisterCustomizationItemCommands(Container& c) {
    c.AddClass<CustomizationItemCommands, Commands, CustomizationItemServices,
               ICustomizationItemCollection>("CustomizationItemCommands");
    c.AddClass<OfferServices, CustomizationItemServices, IChoosableCustomizableFactory,
               ICustomizationModel, IOutfitsCustomizationModel, ICustomizationItemPurchaseProvider>(
        "OfferServices");
    c.AddClass<CustomizationOfferCommand, Commands, OfferServices>("CustomizationOfferCommand");
}

// Needs no container: it connects names with component classes, so that nodes can be given these
// components by name.
void RegisterCustomizationItemClasses() {
    RegisterComponent<AppliedWidget>("AppliedWidget");
    RegisterComponent<AvailableCustomizationItemCounterWidget>(
        "AvailableCustomizationItemCounterWidget");
    RegisterComponent<CustomizationItemVariationButton>("CustomizationItemVariationButton");
    RegisterComponent<CustomizationRewardView>("CustomizationRewardView");
    RegisterComponent<MoreItemsView>("MoreItemsView");
    RegisterComponent<NotEnoughCustomizationItemView>("NotEnoughCustomizationItemView");
    // Uses the same path constant with which the constructor of CustomizationItemsSystem looks up
    // the tags.
    RegisterData<TagsDatabase>(TagsDatabase::path);
}
