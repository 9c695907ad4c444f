/*
 * Evaluates curves made of keys, which must be sorted by time. The constructor and OnMembersRead
 * both see to that order, on which the search in operator() depends.
 */
#include "curve.h"

#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>

void CurveKey::Members(MemberList& m) {
    m("time", time);
    m("value", value);
    m("in", slopeIn);
    m("out", slopeOut);
}

Curve::Curve(std::vector<CurveKey> keys) : keys_(std::move(keys)) { OnMembersRead(); }

void Curve::Members(MemberList& m) { m("keys", keys_); }

// Stable, so keys with equal times keep their given order and the last of them counts from that
// time on.
void Curve::OnMembersRead() { std::ranges::stable_sort(keys_, {}, &CurveKey::time); }

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    // Two equal times would otherwise divide by zero.
    const float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

Curve Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
    return Curve({{fromTime, fromValue}, {toTime, toValue}});
}

float Curve::operator()(float time) const {
    if (keys_.empty()) return 0;
    // Finds the first key later than time. The key before it is at or before time, so length below
    // is always positive.
    const auto after = std::ranges::upper_bound(keys_, time, {}, &CurveKey::time);
    if (after == keys_.begin()) return after->value;
    const CurveKey& from = after[-1];
    if (after == keys_.end()) return from.value;
    const CurveKey& to = *after;
    if (std::isinf(from.slopeOut) || std::isinf(to.slopeIn)) return from.value;

    // A cubic Hermite curve. Slopes are per second but t runs from 0 to 1, hence the factor
    // length. From 0 to 10 in 2 seconds without slopes, time 1 gives t = 0.5 and the value 5.
    const float length = to.time - from.time;
    const float t = (time - from.time) / length, t2 = t * t, t3 = t2 * t;
    // Between two keys with the same value and no slopes, the result is exactly that value, so
    // nothing needs to be drawn again.
    return from.value + (3 * t2 - 2 * t3) * (to.value - from.value) +
           (t3 - 2 * t2 + t) * length * from.slopeOut + (t3 - t2) * length * to.slopeIn;
}
