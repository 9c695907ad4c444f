// For effects that wipe the old look away.
#pragma once
#include "RevealOverlayAnimation.h"

struct IMaskedReveal {
    virtual ~IMaskedReveal() = default;
    virtual RevealOverlayAnimation MaskAnimation() const = 0;
};
