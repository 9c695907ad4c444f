// Colours, rotations and positions as the story's records store them: with a key for each number.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/colour.h"
#include "foundation/values/quaternion.h"

#include <optional>

struct JsonSerializableColor {
    float r = 0, g = 0, b = 0, a = 0;

    JsonSerializableColor() = default;
    JsonSerializableColor(const Colour& c) : r(c.r), g(c.g), b(c.b), a(c.a) {}
    operator Colour() const { return {r, g, b, a}; }
    void Members(MemberList& m);
};

struct JsonSerializableQuaternion {
    float x = 0, y = 0, z = 0, w = 0;

    JsonSerializableQuaternion() = default;
    JsonSerializableQuaternion(const Quaternion& t) : x(t.x), y(t.y), z(t.z), w(t.w) {}
    // All zeros, as in an empty record, mean no rotation. The result is normalised, because numbers
    // written by hand are rounded.
    operator Quaternion() const;
    void Members(MemberList& m);
    void OnMembersRead();

private:
    std::optional<float> heading_;  // degrees; people write this instead of the four numbers
};

struct JsonSerializableVector3 {
    float x = 0, y = 0, z = 0;

    JsonSerializableVector3() = default;
    JsonSerializableVector3(const Vector3& v) : x(v.x), y(v.y), z(v.z) {}
    operator Vector3() const { return {x, y, z}; }
    void Members(MemberList& m);
};
