// Moves, scales, turns and shakes nodes along a curve, as FiberAnimation::Animate does with plain
// numbers. If a movement is stopped early, the node stays where it is; a shake puts it back.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"

namespace FiberAnimation {
Routine ScaleTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve, float duration = 0);
Routine MoveTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve, float duration = 0);
Routine MoveLocalTransform(Ref<Node> node, Vector3 from, Vector3 to, Curve curve,
                           float duration = 0);
// Multiplies the node's present scale by the curve, over the duration. For nodes that fly to
// something larger or smaller, "towards" is the factor by which they also grow evenly on the way.
Routine LocalScaleAnimation(Ref<Node> node, Curve curve, float duration, float towards = 1);
Routine RotateTransform(Ref<Node> node, Vector3 fromAngles, Vector3 toAngles, Curve curve,
                        float duration = 0);
Routine RotateTransform(Ref<Node> node, Quaternion from, Quaternion to, Curve curve,
                        float duration = 0);

// The curve is the strength of the shake over time, as a share of the amount.
Routine ShakeLocalPosition(Ref<Node> node, Vector3 atPosition, Curve curve, float duration,
                           float amount, float tremor, float phase);
Routine ShakeDecreasingLocalPosition(Ref<Node> node, float duration, float amount, float tremor,
                                     float phase);
}  // namespace FiberAnimation
