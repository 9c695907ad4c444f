// A value over time, through keys with a slope on each side.
#pragma once
#include <vector>

class MemberList;

struct CurveKey {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;  // value per second; infinite: it jumps at the later key

    void Members(MemberList& m);
    bool operator==(const CurveKey&) const = default;
};

// Before the first key and after the last one, the curve keeps their values. Without keys it's 0.
class Curve {
public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys);  // in any order

    static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
    static Curve EaseInOut(float fromTime, float fromValue, float toTime, float toValue);

    float operator()(float time) const;
    const std::vector<CurveKey>& Keys() const { return keys_; }
    bool Empty() const { return keys_.empty(); }
    float Duration() const { return keys_.empty() ? 0 : keys_.back().time; }

    // Over the whole length of the curve: part 0 is time 0, part 1 the time of its last key.
    float EvaluateNormalized(float part) const { return (*this)(Duration() * part); }

    // For movements, growth and fades: without keys, the curve is linear.
    float EasedAt(float time) const { return Empty() ? time : (*this)(time); }
    float Eased(float part) const { return Empty() ? part : EvaluateNormalized(part); }

    void Members(MemberList& m);
    void OnMembersRead();
    bool operator==(const Curve&) const = default;

private:
    std::vector<CurveKey> keys_;
};
