// Shows another place just as the location camera would, on a texture of the window's size.
#pragma once
#include "ILumoraCamera.h"

#include <memory>

class Target;

struct ISecondaryLocationCamera : virtual ILumoraCamera {
    virtual void SetEnabled(bool enable) = 0;
    // None while it is off. Another one once the window has another size.
    virtual const std::shared_ptr<Target>& RenderTexture() const = 0;
};
