// Paths for things that fly through the world.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/curve.h"
#include "foundation/values/vector.h"

struct IQuadraticBezierCurveData {
    virtual ~IQuadraticBezierCurveData() = default;
    virtual const Curve& AnimationCurve() const = 0;  // easing; without keys it's linear
    virtual Vector3 StartPoint() const = 0;
    virtual Vector3 IntermediatePoint() const = 0;
    virtual Vector3 EndPoint() const = 0;
};

struct ICubicBezierCurveData : IQuadraticBezierCurveData {
    virtual Vector3 SecondIntermediatePoint() const = 0;
};

struct QuadraticBezier : IQuadraticBezierCurveData {
    Curve animationCurve;
    Vector3 startPoint, intermediatePoint, endPoint;

    const Curve& AnimationCurve() const override { return animationCurve; }
    Vector3 StartPoint() const override { return startPoint; }
    Vector3 IntermediatePoint() const override { return intermediatePoint; }
    Vector3 EndPoint() const override { return endPoint; }
};

// A curve that bends to one side. Its intermediate point is next to the middle of the straight
// line; distanceWeight is how far, as a fraction of that line's length in x and y.
struct QuadraticMidPointBezier : QuadraticBezier {
    void InitializeIntermediatePoint();
    void SetIntermediateMidPointWithDirection(float distanceWeight, Vector3 intermediateDirection);
    // With a positive weight, a path to the right bends downwards.
    void SetIntermediateMidPoint(float distanceWeight);
};

// A path that overshoots its end a little and turns back, for example into the goal panel.
class FlyingCubicBezierGoal : public Component, public ICubicBezierCurveData {
public:
    void Members(MemberList& m) override;
    void SetControlPoints(Vector3 from, Vector3 to);

    const Curve& AnimationCurve() const override { return animationCurve_; }
    Vector3 StartPoint() const override { return points_[0]; }
    Vector3 IntermediatePoint() const override { return points_[1]; }
    Vector3 SecondIntermediatePoint() const override { return points_[2]; }
    Vector3 EndPoint() const override { return points_[3]; }

private:
    Curve animationCurve_;
    float fromPercentageWeight_ = 0, toPercentageWeight_ = 0;
    Vector3 directionToFirstIntermediatePoint_;
    Vector3 points_[4];
};
