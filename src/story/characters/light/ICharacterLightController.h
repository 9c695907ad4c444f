// The light on people, which is separate from that of the place. There are several lights below the
// camera; scenes choose one by name.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct IShadowDistanceCalculator;

struct ICharacterLightController {
    virtual ~ICharacterLightController() = default;
    // Call this once, when there is a camera. The calculator must outlive the camera.
    virtual Routine AttachCameraLight(
        IShadowDistanceCalculator* characterPlacementShadowDistanceCalculator) = 0;
    virtual void SetTheme(const std::string& themeId) = 0;  // empty: the default light
    virtual std::string CurrentLight() const = 0;           // its name; empty if there is none
};
