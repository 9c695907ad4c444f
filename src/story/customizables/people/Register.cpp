/*
 * Tells the container how to build the hair colour and make-up systems, and registers the
 * components and databases they work with. Both systems take the ItemVisualizerServices that
 * RegisterItemVisualizers adds.
 */
#include "HairColourVisualizerController.h"
#include "MakeupVisualizerController.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterItemVisualizers(Container& c) {
    c.AddClass<ItemVisualizerServices, ICustomizablesRegistry, ICustomizationModel,
               ICharacterPlacementController>("ItemVisualizerServices");
}

void RegisterHairColours(Container& c) {
    constexpr auto name = "HairColourSystem";
    c.Add<HairColourSystem, ItemKindServices, ItemVisualizerServices,
          IChooseCustomizationFlowEvents>(name);
    c.Provides(name, &HairColourSystem::database);
}

void RegisterMakeups(Container& c) {
    constexpr auto name = "MakeupsSystemBuilder";
    c.Add<MakeupsSystem, ItemKindServices, ItemVisualizerServices, IPrefabLoaderFactory>(name);
    // The member points at the database inside the system, so whoever asks for it gets the one the
    // controller reads, not a second copy. The name must be the one used in Add above.
    c.Provides(name, &MakeupsSystem::makeupDatabase);
}

void RegisterHairAndMakeupClasses() {
    RegisterComponent<HairColourVisualizer>("HairColourVisualizer");
    RegisterComponent<MakeupTexture>("MakeupTexture");
    RegisterComponent<MakeupVisualizer>("MakeupVisualizer");
    RegisterData<HairColourDatabase>(HairColour::kind.databasePath);
    RegisterData<MakeupDatabase>(Makeup::kind.databasePath);
    AddPackedFiles("MakeupTextures/");
}
