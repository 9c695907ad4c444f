// How people are lit and pointed out, as the game is composed of it.
#pragma once
#include "CharacterHighlightController.h"
#include "CharacterLightController.h"
#include "CharacterPlacementShadowDistanceCalculator.h"

struct IDeviceTier;
struct IPauseController;
struct ISystemContentLoader;

// A clock for the shaders of people, which stands still with the place.
class CharacterLightingShaderVariableUpdater {
public:
    explicit CharacterLightingShaderVariableUpdater(IPauseController& pauseController)
        : pauseController_(pauseController), updateFiber_(Update()) {}

private:
    Routine Update();

    IPauseController& pauseController_;
    Fiber updateFiber_;
};

struct LumoraCharacterLightingSystem {
    LumoraCharacterLightingSystem(ILocationCamera& locationCamera,
                                  ISystemContentLoader& contentLoader,
                                  ICharacterPlacementController& characterPlacementController,
                                  IDeviceTier& deviceTier, IPauseController& pauseController);

    CharacterLightController characterLightController;
    CharacterPlacementShadowDistanceCalculator shadowDistanceCalculator;
    CharacterHighlightController characterHighlightController;

private:
    CharacterLightingShaderVariableUpdater shaderVariableUpdater_;
};
