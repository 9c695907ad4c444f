// Curves as JSON text, such as {"keyframes":[{"t":0,"v":1,"it":0,"ot":0}]}.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/curve.h"

struct JsonSerializableKeyframe {
    float time = 0, value = 0, inTangent = 0, outTangent = 0;

    JsonSerializableKeyframe() = default;
    JsonSerializableKeyframe(const CurveKey& key)
        : time(key.time), value(key.value), inTangent(key.slopeIn), outTangent(key.slopeOut) {}
    operator CurveKey() const { return {time, value, inTangent, outTangent}; }

    void Members(MemberList& m) {
        m("t", time);
        m("v", value);
        m("it", inTangent);
        m("ot", outTangent);
    }
};

struct JsonSerializableAnimationCurve {
    std::vector<JsonSerializableKeyframe> keyframes;

    JsonSerializableAnimationCurve() = default;
    JsonSerializableAnimationCurve(const Curve& curve)
        : keyframes(curve.Keys().begin(), curve.Keys().end()) {}
    operator Curve() const { return Curve({keyframes.begin(), keyframes.end()}); }

    void Members(MemberList& m) { m("keyframes", keyframes); }
};

namespace AnimationCurveJsonConverter {
std::string ConvertToJson(const Curve& curve);
Curve ConvertToAnimationCurve(std::string_view json);  // without keys if the text can't be read
}  // namespace AnimationCurveJsonConverter
