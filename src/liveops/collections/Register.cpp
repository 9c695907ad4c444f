/*
 * Wires collections into the container. Settings and configuration sections come first, then an
 * object for this game's inventory, then the generic collections system, which receives that
 * inventory through its interface. Members of both objects are published as interfaces, and the
 * commands are built from those.
 */
#include "CollectableItemsCommands.h"
#include "CollectableItemsSystem.h"
#include "LumoraCollectableItems.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/content_check.h"
#include "persistence/settings/SettingsSections.h"

void RegisterCollectableItems(Container& c) {
    using State = CollectableItemsPersistableState;
    AddSettings<State>(c, "gac", Table::Private);
    AddSection<CollectableItemsConfig>(c, "CollectableItems");
    AddSection<LumoraCollectableItemsConfig>(c, "LumoraCollectableItems");

    using Items = LumoraCollectableItemsSystem;
    constexpr auto items = "LumoraCollectableItemsSystemBuilder";
    // The types after the first follow the order of the constructor's parameters, as in the other
    // Add call below.
    c.Add<Items, ICustomizationItemsModel, IAvailableCustomizationItemModel,
          ICustomizationItemCollection, IConfigGetter<LumoraCollectableItemsConfig>>(items);
    // The name ties this to the object added above, so both inventory interfaces are served by
    // members of one object.
    c.Provides(items, &Items::collectableItemsInventoryProvider)
        .As<ICollectableItemsInventoryProvider>();
    c.Provides(items, &Items::collectableItemsInventoryCommandHandler)
        .As<ICollectableItemsInventoryCommandHandler>();

    using System = CollectableItemsSystem;
    constexpr auto system = "CollectableItemsSystemBuilder";
    c.Add<System, IUserSettings, IUserSettingsGetter<State>, IConfigGetter<CollectableItemsConfig>,
          ICollectableItemsInventoryProvider, IGameItemsDistributor, IMainProgressionModel>(system);
    c.Provides(system, &System::collectableItemsModel).As<ICollectableItemsModel>();
    c.Provides(system, &System::collectableItemsRewardGiver).As<ICollectableItemsRewardGiver>();
    c.Provides(system, &System::collectableItemsNewItemGiver).As<ICollectableItemsNewItemGiver>();

    c.AddClass<CollectableItemsCommands, Commands, ICollectableItemsModel,
               ICollectableItemsInventoryCommandHandler>("CollectableItemsCommands");
}

// Separate from the container: this makes the data type and the provider of enum values known by
// path and identifier.
void RegisterCollectableItemClasses() {
    RegisterData<CollectableItemsDefinitionDatabase>(CollectableItemsDefinitionDatabase::path);
    using Ids = CollectableItemsCollectionsEnumExtractor;
    Kinds<ICustomSchemaEnumValuesProvider>::Add<Ids>(Ids::identifier);
}
