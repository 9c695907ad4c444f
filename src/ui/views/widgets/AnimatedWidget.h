// The base class of widgets with an animation of their own. The animation pauses while the widget
// is switched off, and ends when the widget is destroyed.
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
