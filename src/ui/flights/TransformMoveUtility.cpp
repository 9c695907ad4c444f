#include "TransformMoveUtility.h"

#include "foundation/time/clock.h"

namespace {
// A cubic Bézier curve. Quadratic curves are converted to this.
struct Path {
    Curve easing;
    Vector3 points[4];

    Vector3 operator()(float p) const {
        const float a = easing.Eased(p), u = 1 - a;
        return u * u * u * points[0] + 3 * a * u * u * points[1] + 3 * a * a * u * points[2] +
               a * a * a * points[3];
    }
};

Path PathOf(const IQuadraticBezierCurveData& data) {
    const Vector3 from = data.StartPoint(), middle = data.IntermediatePoint(), to = data.EndPoint();
    return {data.AnimationCurve(),
            {from, from + (middle - from) * (2 / 3.0f), to + (middle - to) * (2 / 3.0f), to}};
}

Path PathOf(const ICubicBezierCurveData& data) {
    return {data.AnimationCurve(),
            {data.StartPoint(), data.IntermediatePoint(), data.SecondIntermediatePoint(),
             data.EndPoint()}};
}

template <class PlaceAt> Routine Move(Ref<Node> node, PlaceAt placeAt, float duration) {
    for (float elapsed = 0; elapsed < duration && node; elapsed += frameClock.step) {
        placeAt(*node, elapsed / duration);
        co_yield NextStep;
    }
}

Routine Fly(Ref<Node> node, Path path, float duration) {
    return Move(
        node, [path = std::move(path)](Node& flying, float p) { flying.SetWorldPosition(path(p)); },
        duration);
}
}  // namespace

Vector3 TransformMoveUtility::QuadraticBezierInterpolation(float p,
                                                           const IQuadraticBezierCurveData& data) {
    return PathOf(data)(p);
}

Vector3 TransformMoveUtility::CubicBezierInterpolation(float p, const ICubicBezierCurveData& data) {
    return PathOf(data)(p);
}

Routine TransformMoveUtility::MoveOnQuadraticBezierCurve(Ref<Node> node,
                                                         const IQuadraticBezierCurveData& data,
                                                         float duration) {
    return Fly(node, PathOf(data), duration);
}

Routine TransformMoveUtility::MoveOnCubicBezierCurve(Ref<Node> node,
                                                     const ICubicBezierCurveData& data,
                                                     float duration) {
    return Fly(node, PathOf(data), duration);
}

Routine TransformMoveUtility::MoveFromToWorld(Ref<Node> node, Vector3 worldFrom, Vector3 worldTo,
                                              Curve curve, float duration) {
    const auto place = [=](Node& moving, float p) {
        moving.SetWorldPosition(LerpNoClamp(worldFrom, worldTo, curve.EasedAt(p)));
    };
    return Move(node, place, duration);
}

Routine TransformMoveUtility::MoveFromToLocal(Ref<Node> node, Vector3 localFrom, Vector3 localTo,
                                              Curve curve, float duration) {
    const auto place = [=](Node& moving, float p) {
        moving.position = LerpNoClamp(localFrom, localTo, curve.EasedAt(p));
    };
    return Move(node, place, duration);
}
