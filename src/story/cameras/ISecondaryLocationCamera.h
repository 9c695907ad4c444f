// Draws another place into a texture of the window's size, as the location camera would show it.
#pragma once
#include "ILumoraCamera.h"

#include <memory>

class Target;

struct ISecondaryLocationCamera : virtual ILumoraCamera {
    virtual void SetEnabled(bool enable) = 0;
    // Null while disabled. Replaced when the window's size changes.
    virtual const std::shared_ptr<Target>& RenderTexture() const = 0;
};
