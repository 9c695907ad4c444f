// The light on people and their highlights, which the game registers as a whole.
#pragma once
#include "CharacterHighlightController.h"
#include "CharacterLightController.h"
#include "CharacterPlacementShadowDistanceCalculator.h"

struct IDeviceTier;
struct IPauseController;
struct ISystemContentLoader;

// A clock for the shaders of people. It isn't updated while the place is paused.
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
