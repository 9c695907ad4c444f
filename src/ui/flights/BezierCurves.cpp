#include "BezierCurves.h"

#include "foundation/records/members.h"

namespace {
Vector3 Normalised(Vector3 v) {
    const float length = Length(v);
    return length > 1e-5f ? v / length : Vector3();
}

float FlatDistance(Vector3 a, Vector3 b) { return Length(Vector2(b - a)); }
}  // namespace

void QuadraticMidPointBezier::InitializeIntermediatePoint() {
    intermediatePoint = startPoint + (endPoint - startPoint) * 0.5f;
}

void QuadraticMidPointBezier::SetIntermediateMidPointWithDirection(float distanceWeight,
                                                                   Vector3 intermediateDirection) {
    InitializeIntermediatePoint();
    intermediatePoint +=
        intermediateDirection * FlatDistance(startPoint, endPoint) * distanceWeight;
}

void QuadraticMidPointBezier::SetIntermediateMidPoint(float distanceWeight) {
    const Vector3 way = Normalised(Vector3(Vector2(endPoint - startPoint)));
    SetIntermediateMidPointWithDirection(distanceWeight, Normalised(Cross(way, {0, 0, 1})));
}

void FlyingCubicBezierGoal::Members(MemberList& m) {
    m("curve", animationCurve_);
    m("fromWeight", fromPercentageWeight_);
    m("toWeight", toPercentageWeight_);
    m("direction", directionToFirstIntermediatePoint_);
}

void FlyingCubicBezierGoal::SetControlPoints(Vector3 from, Vector3 to) {
    const float distance = FlatDistance(from, to);
    points_[0] = from;
    points_[1] =
        from + Normalised(directionToFirstIntermediatePoint_) * distance * fromPercentageWeight_;
    points_[2] = to + Normalised(to - from) * distance * toPercentageWeight_;
    points_[3] = to;
}
