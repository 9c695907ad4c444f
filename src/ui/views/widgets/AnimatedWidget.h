// The base of widgets with an animation of their own: it stands still while they are switched off,
// and ends with them.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"

class AnimatedWidget : public Component {
public:
    void OnUpdate() override { animationFiber_.Step(); }
    void OnDestroyed() override { animationFiber_.Terminate(); }

protected:
    Fiber animationFiber_{FiberBucket::Manual};
};
