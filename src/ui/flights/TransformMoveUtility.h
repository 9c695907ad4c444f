// Flies nodes along curves and straight lines. The last step is just before the end, so the caller
// has to put the node exactly there. A flight also ends if its node is destroyed.
#pragma once
#include "BezierCurves.h"
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

struct TransformMoveUtility {
    static Vector3 QuadraticBezierInterpolation(float p, const IQuadraticBezierCurveData& data);
    static Vector3 CubicBezierInterpolation(float p, const ICubicBezierCurveData& data);

    // `data` is copied when the routine is created. Its points are world positions.
    static Routine MoveOnQuadraticBezierCurve(Ref<Node> node, const IQuadraticBezierCurveData& data,
                                              float duration);
    static Routine MoveOnCubicBezierCurve(Ref<Node> node, const ICubicBezierCurveData& data,
                                          float duration);

    // The curve is read from 0 to 1 over the duration, whatever its own length.
    static Routine MoveFromToWorld(Ref<Node> node, Vector3 worldFrom, Vector3 worldTo, Curve curve,
                                   float duration);
    static Routine MoveFromToLocal(Ref<Node> node, Vector3 localFrom, Vector3 localTo, Curve curve,
                                   float duration);
};
