#include "spline.h"

#include <algorithm>

void Spline2::Members(MemberList& m) {
    m("nodes", nodes);
    m("cyclic", cyclic);
}

void Spline2::MakeDirty() {
    isDirty_ = true;
    WasMadeDirty.Raise(*this);
}

// ---------------------------------------------------------------- the curves
static Vector2 Normalized(Vector2 v) {
    constexpr float shortest = 0.00001f;
    const float length = Length(v);
    return length > shortest ? v / length : Vector2();
}

const Vector2& Spline2::NodeAt(int index) const {
    const int count = int(nodes.size());
    return nodes[std::size_t((index % count + count) % count)];
}

Vector2 Spline2::DirectionAt(int index) const {
    const Vector2 at = NodeAt(index);
    return Normalized(Normalized(at - NodeAt(index - 1)) + Normalized(NodeAt(index + 1) - at));
}

Spline2::Curve Spline2::MakeCurve(int index) const {
    const Vector2 start = NodeAt(index), end = NodeAt(index + 1), third = (end - start) / 3;
    const float length = Length(end - start);
    const bool isFirst = !cyclic && index == 0;
    const bool isLast = !cyclic && index + 2 == int(nodes.size());
    return {start, start + (isFirst ? third : DirectionAt(index) * (length / 3)), end,
            end - (isLast ? third : DirectionAt(index + 1) * (length / 3)), length};
}

void Spline2::CalculateSpline() {
    if (!std::exchange(isDirty_, false)) return;
    curves_.clear();
    fullLength_ = 0;
    const int count = int(nodes.size()) - (cyclic ? 0 : 1);
    for (int i = 0; i < count; ++i) fullLength_ += curves_.emplace_back(MakeCurve(i)).length;
    constexpr int precision = 60;
    realLength_ = CalculateRealLength(precision);
}

// ---------------------------------------------------------------- along them
static Vector2 PointOn(const Spline2::Curve& curve, float t) {
    const float rest = 1 - t;
    return curve.start * (rest * rest * rest) + curve.startTangent * (3 * t * rest * rest) +
           curve.endTangent * (3 * t * t * rest) + curve.end * (t * t * t);
}

// The piece at a distance from the start. "part" is the position on that piece, from 0 to 1.
template <class Piece>
static const Piece* FindPiece(const std::vector<Piece>& pieces, float position, float& part) {
    part = 0;
    if (pieces.empty() || position < 0) return pieces.empty() ? nullptr : &pieces.front();
    for (const Piece& piece : pieces) {
        if (position < piece.length) {
            part = position / piece.length;
            return &piece;
        }
        position -= piece.length;
    }
    part = 1;
    return &pieces.back();
}

Spline2::SplineInfo Spline2::EvaluateWithInfo(float position) {
    CalculateSpline();
    SplineInfo info;
    info.curve = FindPiece(curves_, position, info.alpha);
    if (!info.curve) return {};
    info.curveIndex = int(info.curve - curves_.data());
    info.position = PointOn(*info.curve, info.alpha);
    return info;
}

void Spline2::EvaluateTwoPositions(float position, Vector2& pos1, Vector2& pos2) {
    constexpr float step = 0.001f;
    const SplineInfo info = EvaluateWithInfo(position);
    pos1 = info.position;
    pos2 = info.curve ? PointOn(*info.curve, info.alpha + step) : Vector2();
}

float Spline2::FullLength() {
    CalculateSpline();
    return fullLength_;
}

float Spline2::RealLength() {
    CalculateSpline();
    return realLength_;
}

float Spline2::CalculateRealLength(int precision) {
    const float step = fullLength_ / float(precision - 1);
    float length = 0;
    for (int k = 1; k < precision; ++k)
        length += Length(Evaluate(step * float(k)) - Evaluate(step * float(k - 1)));
    return length;
}

// ---------------------------------------------------------------- straight pieces
void Spline2::CalculateSegments(int segmentsCount) {
    CalculateSpline();
    segments_.clear();
    segmentsLength_ = 0;
    const float step = fullLength_ / float(std::max(segmentsCount, 1));
    for (int k = 0; k < segmentsCount; ++k) {
        const Vector2 from = Evaluate(step * float(k)), to = Evaluate(step * float(k + 1));
        segmentsLength_ += segments_.emplace_back(from, to, Length(to - from)).length;
    }
}

Vector2 Spline2::GetLinearPosition(float position) const {
    float part = 0;
    const Segment* const segment = FindPiece(segments_, position, part);
    return segment ? LerpNoClamp(segment->from, segment->to, part) : Vector2();
}
