// Lets icons fly in a curve: at first horizontally and then vertically, or the other way round with
// reverseIntermediatePoint. Positions are in the world space of the icon's canvas.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "foundation/values/vector.h"

namespace RewardEffectsUtility {
// Stops one step before the end.
Routine MoveToUsingQuadraticBezier(Ref<Node> toAnimate, Vector3 start, Vector3 end, Curve curve,
                                   float duration, float delay, bool reverseIntermediatePoint);

// Ends exactly on the target, even if that has moved or is in another view. If the target is
// destroyed, flies on to its last position.
Routine MoveTowardsUsingQuadraticBezier(Ref<Node> toAnimate, Vector3 start, Ref<Node> end,
                                        Curve curve, float duration, float delay,
                                        bool reverseIntermediatePoint);
}  // namespace RewardEffectsUtility
