#include "LightmapFader.h"
#include "LightmapMarks.h"
#include "LumoraLightmappingSystem.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "story/props/IPropVariationVisualizer.h"

void RegisterLight(Container& c) {
    constexpr auto lightmapping = "LumoraLightmappingSystemBuilder";
    c.Add<LumoraLightmappingSystem, ISceneObjectAnimationLogicRegistry>(lightmapping);
    c.Provides(lightmapping, &LumoraLightmappingSystem::lightmappedSceneHandler);
    c.AddClass<FurnitureShades, IPropVariationVisualizerEvents>("FurnitureShades");
    c.AddClass<ShadeLook, ILooks, LightmappedSceneHandler>("ShadeLook");
}

void RegisterLightClasses() {
    DynamicLightmap::AddShaders();
    RegisterComponent<LightmapFader>("LightmapFader");
    RegisterComponent<LightmappedProbes>("LightmappedProbes");
    RegisterComponent<PlaceShades>("PlaceShades");
    RegisterComponent<LightmappedReceiver>("LightmappedReceiver");
    RegisterComponent<LightmappedPropShadowCaster>("LightmappedPropShadowCaster");
    RegisterComponent<LightmappedEmissiveObject>("LightmappedEmissiveObject");
    RegisterComponent<LightmappedProp>("LightmappedProp");
    RegisterComponent<LightmappedStartAlpha>("LightmappedStartAlpha");
    RegisterComponent<LightmappedStaticModifier>("LightmappedStaticModifier");
    RegisterComponent<ShadowMeshProjector>("ShadowMeshProjector");
}
