// Dims what is behind a toolkit view.
#pragma once
#include "foundation/fibers/routine.h"

struct IUIViewLayer {
    virtual ~IUIViewLayer() = default;
    virtual void ToggleBackFill(bool toggle) = 0;
    virtual Routine FadeBackfill(float alphaTarget) = 0;
};
