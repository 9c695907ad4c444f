// Moves, scales, turns and shakes nodes along a curve, as FiberAnimation::Animate does with plain
// numbers. A movement that is ended early leaves the node where it is; a shake puts it back.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"

namespace FiberAnimation {
Routine ScaleTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve, float duration = 0);
Routine MoveTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve, float duration = 0);
Routine MoveLocalTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve,
                           float duration = 0);
// Multiplies the scale that it has by the curve, read over the part of the duration. What flies to
// something larger or smaller also grows into its size, evenly: "towards" is how much larger.
Routine LocalScaleAnimation(Ref<Node> node, Curve curve, float duration, float towards = 1);
Routine RotateTransform(Ref<Node> node, Vector3 fromAngles, Vector3 toAngles, Curve curve,
                        float duration = 0);
Routine RotateTransform(Ref<Node> node, Turn from, Turn to, Curve curve, float duration = 0);

// The curve says how far it shakes, in parts of the amount.
Routine ShakeLocalPosition(Ref<Node> node, Vector3 atPosition, Curve curve, float duration,
                           float amount, float tremor, float phase);
Routine ShakeDecreasingLocalPosition(Ref<Node> node, float duration, float amount, float tremor,
                                     float phase);
}  // namespace FiberAnimation
