// Draws a place into a texture of the window's size, seen from where the location camera stands.
// The place can also be the current one.
#pragma once
#include "ILumoraCamera.h"

#include <memory>

class Target;

struct ISecondaryLocationCamera : virtual ILumoraCamera {
    virtual void SetEnabled(bool enable) = 0;
    // Null while disabled. Replaced when the window's size changes.
    virtual const std::shared_ptr<Target>& RenderTexture() const = 0;
};
