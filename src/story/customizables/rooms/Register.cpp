/*
 * Makes the room customizables known to the rest of the program, in two separate steps.
 * RegisterRoomCustomizables tells the container how to build the two systems from their services,
 * and each system does no more than own one handler. RegisterRoomCustomizableClasses registers the
 * component classes by name, along with the wallpaper's shaders.
 */
#include "CustomizableMaterialVisualizerHandler.h"
#include "FabricPropVisualizerHandler.h"
#include "Wallpaper.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "story/customizables/fabrics/IFabricTypeDatabase.h"
#include "story/customizables/fabrics/IFabricVariationsGetter.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"
#include "story/props/IPropVariationVisualizer.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/textures/ITextureLoader.h"

struct LumoraMaterialsSystem {
    LumoraMaterialsSystem(ITextureLoader& textureLoader,
                          ITextureDatabaseIdProvider& textureDatabaseIdProvider,
                          ICustomizationModel& customizationModel,
                          ICustomizablesRegistry& customizablesRegistry)
        : handler(textureLoader, textureDatabaseIdProvider, customizationModel,
                  customizablesRegistry) {}
    CustomizableMaterialVisualizerHandler handler;
};

// The braces fill FabricPropServices by position, so their order has to follow its members. The
// struct is a temporary, which is enough because the handler stores a copy.
struct FabricPropSystem {
    FabricPropSystem(ICustomizationModel& customizationModel, IFabricDatabase& fabricDatabase,
                     IFabricTypeDatabase& fabricTypeDatabase,
                     IFabricVariationsGetter& fabricVariationsGetter,
                     ICustomizablesRegistry& customizablesRegistry, ITextureLoader& textureLoader,
                     IPropVariationVisualizerEvents& propVariationVisualizerEvents,
                     IBundledShaderMaterialPatcher& shaderMaterialPatcher)
        : handler(customizationModel, {fabricDatabase, fabricTypeDatabase, fabricVariationsGetter,
                                       customizablesRegistry, textureLoader,
                                       propVariationVisualizerEvents, shaderMaterialPatcher}) {}
    FabricPropVisualizerHandler handler;
};

// The types after the first are the services that the constructor takes, in the order of its
// parameters. A parameter added to a constructor has to be added here as well.
void RegisterRoomCustomizables(Container& c) {
    c.Add<LumoraMaterialsSystem, ITextureLoader, ITextureDatabaseIdProvider, ICustomizationModel,
          ICustomizablesRegistry>("LumoraMaterialsSystemBuilder");
    c.Add<FabricPropSystem, ICustomizationModel, IFabricDatabase, IFabricTypeDatabase,
          IFabricVariationsGetter, ICustomizablesRegistry, ITextureLoader,
          IPropVariationVisualizerEvents, IBundledShaderMaterialPatcher>("FabricPropSystemBuilder");
}

void RegisterRoomCustomizableClasses() {
    // The shaders are added under Wallpaper::shader, separately from the class name registered
    // next, although both texts are the same.
    Wallpaper::AddShaders();
    RegisterComponent<Wallpaper>("Wallpaper");
    RegisterComponent<CustomizableMaterialVisualizer>("CustomizableMaterialVisualizer");
    RegisterComponent<FabricPropVisualizer>("FabricPropVisualizer");
}
