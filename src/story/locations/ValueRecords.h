// Values of the engine as the records of the story store them: tables with a key for each number.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/colour.h"
#include "foundation/values/turn.h"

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
    JsonSerializableQuaternion(const Turn& t) : x(t.x), y(t.y), z(t.z), w(t.w) {}
    // All zeros, as where nothing is written, are no rotation. Numbers written by hand are rounded.
    operator Turn() const;
    void Members(MemberList& m);
    void OnMembersRead();

private:
    std::optional<float> heading_;  // degrees, as people write it: in place of the four numbers
};

struct JsonSerializableVector3 {
    float x = 0, y = 0, z = 0;

    JsonSerializableVector3() = default;
    JsonSerializableVector3(const Vector3& v) : x(v.x), y(v.y), z(v.z) {}
    operator Vector3() const { return {x, y, z}; }
    void Members(MemberList& m);
};
