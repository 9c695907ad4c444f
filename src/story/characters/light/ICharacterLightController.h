// The lights in which people stand. They hang below a camera, whatever place it shows; scenes
// choose one of them by its name.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct IShadowDistanceCalculator;

struct ICharacterLightController {
    virtual ~ICharacterLightController() = default;
    virtual Routine AttachCameraLight(
        IShadowDistanceCalculator* characterPlacementShadowDistanceCalculator) = 0;
    // An empty one is the usual light. One that nobody knows switches all of them off.
    virtual void SetTheme(const std::string& themeId) = 0;
};
