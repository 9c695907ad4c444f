/*
 * Tells the container how to build the accessories system and which of its members others can ask
 * for, and registers its component and data classes by name.
 */
#include "AccessoriesSystem.h"
#include "HangingAttachment.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterAccessories(Container& c) {
    constexpr auto name = "AccessoriesSystemBuilder";
    using System = AccessoriesSystem;
    c.Add<System, ItemKindServices, ItemVisualizerServices, ICharacterAttachmentController,
          ICustomizableButtonVisibilityRegistry, ICutsceneInfoDatabaseFactory, ICharacterLoader,
          IEpisodeModel>(name);
    // Must use the name under which the system was added above, because its members are found
    // through it.
    c.Provides(name, &System::accessoryDatabase);
    c.Provides(name, &System::episodeAccessoriesFactory).As<IEpisodeAccessoriesFactory>();
}

void RegisterAccessoryClasses() {
    RegisterComponent<AccessoryVisualizer>("AccessoryVisualizer");
    RegisterComponent<HangingAttachment>("HangingAttachment");
    RegisterData<AccessoryDatabase>(Accessory::kind.databasePath);
}
