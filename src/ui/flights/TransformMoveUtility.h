// Flies nodes along curves and straight lines. A flight ends on the last place before its end, and
// quietly with its node: who wants the exact end places the node there.
#pragma once
#include "BezierCurves.h"
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

struct TransformMoveUtility {
    static Vector3 QuadraticBezierInterpolation(float p, const IQuadraticBezierCurveData& data);
    static Vector3 CubicBezierInterpolation(float p, const ICubicBezierCurveData& data);

    // The curve is copied when the routine is made. Places are those of the world.
    static Routine MoveOnQuadraticBezierCurve(Ref<Node> node, const IQuadraticBezierCurveData& data,
                                              float duration);
    static Routine MoveOnCubicBezierCurve(Ref<Node> node, const ICubicBezierCurveData& data,
                                          float duration);

    // The easing is read at the plain part of the time, not over its own length.
    static Routine MoveFromToWorld(Ref<Node> node, Vector3 worldFrom, Vector3 worldTo, Curve curve,
                                   float duration);
    static Routine MoveFromToLocal(Ref<Node> node, Vector3 localFrom, Vector3 localTo, Curve curve,
                                   float duration);
};
