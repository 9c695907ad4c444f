/*
 * Makes the fabrics known to the container and to the content loader. One function adds the system
 * and offers three of its members to others, and the other registers the components and data by
 * name.
 */
#include "FabricsSystem.h"
#include "PreferredFabrics.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/rendering/textures/TextureWidget.h"

void RegisterFabrics(Container& c) {
    constexpr auto name = "FabricsSystemBuilder";
    c.Add<FabricsSystem, ItemKindServices, ItemVisualizerServices, ITextureLoader,
          ICustomizableVariationButtonFactoryRegistry>(name);
    // This member is already a pointer to an interface. The next two are objects, so they name
    // theirs with As.
    c.Provides(name, &FabricsSystem::fabricDatabase);
    c.Provides(name, &FabricsSystem::fabricTypeDatabase).As<IFabricTypeDatabase>();
    c.Provides(name, &FabricsSystem::fabricVariationsGetter).As<IFabricVariationsGetter>();
}

void RegisterFabricClasses() {
    RegisterComponent<FabricVisualizer>("FabricVisualizer");
    RegisterComponent<PreferredFabrics>("PreferredFabrics");
    RegisterComponent<DefaultFabricCustomizableVariationButton>(
        "DefaultFabricCustomizableVariationButton");
    RegisterData<FabricDatabase>(Fabric::kind.databasePath);
    // ReadFabricTypes looks the types up by this same path.
    RegisterData<FabricTypeDatabase>(FabricTypeDatabase::path);
}
