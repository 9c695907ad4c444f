// The light on people, which is their own and not that of the place. It hangs below a camera;
// scenes choose one by its name.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct IShadowDistanceCalculator;

struct ICharacterLightController {
    virtual ~ICharacterLightController() = default;
    // Once, when there is a camera. The calculator has to outlive it.
    virtual Routine AttachCameraLight(
        IShadowDistanceCalculator* characterPlacementShadowDistanceCalculator) = 0;
    virtual void SetTheme(const std::string& themeId) = 0;  // empty: the usual light
    virtual std::string CurrentLight() const = 0;           // its name; empty when none shines
};
