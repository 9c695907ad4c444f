// A smooth path through points of a plane.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "foundation/values/vector.h"

#include <vector>

class Spline2 {
public:
    // A cubic Bézier curve. The tangents are its inner control points.
    struct Curve {
        Vector2 start, startTangent, end, endTangent;
        float length = 0;  // in a straight line from start to end
    };

    struct SplineInfo {
        Vector2 position;
        const Curve* curve = nullptr;  // null if there are too few points
        int curveIndex = 0;
        float alpha = 0;  // position on the curve, from 0 to 1
    };

    std::vector<Vector2> nodes;
    bool cyclic = false;  // the last point leads back to the first
    Event<Spline2&> WasMadeDirty;

    void Members(MemberList& m);
    void MakeDirty();  // call it after each change of the points

    // Distances are measured along the straight lines between the points. Distances beyond an end
    // give that end.
    float FullLength();
    Vector2 Evaluate(float position) { return EvaluateWithInfo(position).position; }
    void EvaluateTwoPositions(float position, Vector2& pos1, Vector2& pos2);  // pos2: just ahead
    SplineInfo EvaluateWithInfo(float position);
    float RealLength();  // along the curve itself, approximately

    // The path as straight segments, for moving along it at an even speed.
    void CalculateSegments(int segmentsCount);
    float SegmentsLength() const { return segmentsLength_; }
    Vector2 GetLinearPosition(float position) const;

private:
    struct Segment {
        Vector2 from, to;
        float length;
    };

    void CalculateSpline();
    Curve MakeCurve(int index) const;
    Vector2 DirectionAt(int index) const;
    const Vector2& NodeAt(int index) const;
    float CalculateRealLength(int precision);

    bool isDirty_ = true;
    std::vector<Curve> curves_;
    std::vector<Segment> segments_;
    float fullLength_ = 0, realLength_ = 0, segmentsLength_ = 0;
};
