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
    c.Gives(name, &System::accessoryDatabase);
    c.Gives(name, &System::episodeAccessoriesFactory).As<IEpisodeAccessoriesFactory>();
}

void RegisterAccessoryClasses() {
    RegisterComponent<AccessoryVisualizer>("AccessoryVisualizer");
    RegisterComponent<HangingAttachment>("HangingAttachment");
    RegisterData<AccessoryDatabase>(Accessory::kind.databasePath);
}
