/*
 * Tells the container how to build the lighting of people, and registers the component and the
 * data that belong to it. The system is added once, under a name, and three of its members are
 * then offered through interfaces of their own. The shadows and the console commands are added as
 * separate classes.
 */
#include "CharacterLight.h"
#include "CharacterLightingCommandHandler.h"
#include "CharacterShadowsRenderFeature.h"
#include "LumoraCharacterLightingSystem.h"
#include "boot/di/Container.h"
#include "cloud/content/ISystemContentLoader.h"
#include "diagnostics/tier/IDeviceTier.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/cutscenes/IPauseController.h"

void RegisterCharacterLighting(Container& c) {
    constexpr auto name = "LumoraCharacterLightingSystemBuilder";
    using System = LumoraCharacterLightingSystem;
    c.Add<System, ILocationCamera, ISystemContentLoader, ICharacterPlacementController, IDeviceTier,
          IPauseController>(name);
    // The shared name ties these members to the system added above, so it has to be the same in
    // all four calls.
    c.Provides(name, &System::characterLightController).As<ICharacterLightController>();
    c.Provides(name, &System::shadowDistanceCalculator).As<IShadowDistanceCalculator>();
    c.Provides(name, &System::characterHighlightController).As<ICharacterHighlightController>();
    c.AddClass<CharacterShadowsRenderFeature, ILooks>("CharacterShadowsRenderFeature");
    c.AddClass<CharacterLightingCommandHandler, Commands>("CharacterLightingCommandHandler");
}

void RegisterCharacterLightingClasses() {
    RegisterComponent<CharacterLight>("CharacterLight");
    RegisterData<CharacterHighlightSettings>(CharacterHighlightSettings::path);
}
