// How icons fly: along a quarter of a bow, first level and then upright, or the other way round
// when the point between start and end is reversed. Places are those of the world, as the canvas
// sees it on which the icon stands.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "foundation/values/vector.h"

namespace RewardEffectsUtility {
// Stops on the last place before the end.
Routine MoveToUsingQuadraticBezier(Ref<Node> toAnimate, Vector3 start, Vector3 end, Curve curve,
                                   float duration, float delay, bool reverseIntermediatePoint);

// Ends exactly there, wherever the goal has gone meanwhile, also if it stands in another view.
// Without the goal it flies on to where that was last.
Routine MoveTowardsUsingQuadraticBezier(Ref<Node> toAnimate, Vector3 start, Ref<Node> end,
                                        Curve curve, float duration, float delay,
                                        bool reverseIntermediatePoint);
}  // namespace RewardEffectsUtility
