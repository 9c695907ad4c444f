#include "AnimationCurveJson.h"

#include "foundation/records/json_serializer.h"

std::string AnimationCurveJsonConverter::ConvertToJson(const Curve& curve) {
    return JsonSerializer::Encode(JsonSerializableAnimationCurve(curve));
}

Curve AnimationCurveJsonConverter::ConvertToAnimationCurve(std::string_view json) {
    const auto read =
        JsonSerializer::Decode<JsonSerializableAnimationCurve>(json, JsonSerializer::Strict);
    return read ? Curve(*read) : Curve();
}
