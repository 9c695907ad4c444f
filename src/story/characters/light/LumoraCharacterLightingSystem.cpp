/*
 * Joins the light on people, its shadow distance, their highlights and a clock for their shaders
 * into one object. The constructor also hands the content loader two routines: one attaches the
 * camera light, the other decides whether shadows are on. The clock runs in a fiber of its own.
 */
#include "LumoraCharacterLightingSystem.h"

#include "cloud/content/ISystemContentLoader.h"
#include "diagnostics/tier/IDeviceTier.h"
#include "engine/draw/graphics_facts.h"
#include "engine/draw/material.h"
#include "foundation/time/clock.h"
#include "story/cutscenes/IPauseController.h"

Routine CharacterLightingShaderVariableUpdater::Update() {
    const double start = frameClock.time;
    while (true) {
        const auto t = float(frameClock.time - start);
        // At t = 10 the shaders get 0.5, 10, 20 and 30.
        if (!pauseController_.IsPaused())
            globalShaderValues.Set("_CharacterAnimationTime", {t / 20, t, 2 * t, 3 * t});
        co_yield NextStep;
    }
}

static Routine InitTieredPerformance(IDeviceTier* deviceTier) {
    co_yield NextStep;
    // Either a low tier or software rendering is enough to turn shadows off.
    CharacterShadows::isOn =
        deviceTier->CurrentTier() != TierType::Low && !graphicsFacts.usesSoftwareRendering;
}

LumoraCharacterLightingSystem::LumoraCharacterLightingSystem(
    ILocationCamera& locationCamera, ISystemContentLoader& contentLoader,
    ICharacterPlacementController& characterPlacementController, IDeviceTier& deviceTier,
    IPauseController& pauseController)
    : characterLightController(locationCamera),
      shadowDistanceCalculator(characterPlacementController, locationCamera),
      characterHighlightController(characterPlacementController),
      shaderVariableUpdater_(pauseController) {
    // The routine gets the address of a member, so this object has to outlive the camera.
    contentLoader.RegisterInitializer(
        "CharacterLighting Light",
        characterLightController.AttachCameraLight(&shadowDistanceCalculator));
    contentLoader.RegisterInitializer("CharacterLighting InitTieredPerformance",
                                      InitTieredPerformance(&deviceTier));
}
