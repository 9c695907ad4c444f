/*
 * Maps colours, rotations and positions to record keys, and makes a usable rotation from either
 * four numbers or a heading.
 */
#include "ValueRecords.h"

#include <cmath>

void JsonSerializableColor::Members(MemberList& m) {
    m("r", r);
    m("g", g);
    m("b", b);
    m("a", a);
}

void JsonSerializableQuaternion::Members(MemberList& m) {
    m("x", x);
    m("y", y);
    m("z", z);
    m("w", w);
    m("heading", heading_, Mark::LeaveOut);
}

void JsonSerializableQuaternion::OnMembersRead() {
    // A heading replaces the four numbers, even if they were given too. The assignment also
    // empties heading_, as the converted value has none.
    if (heading_) *this = Quaternion::FromAngles({0, *heading_, 0});
}

JsonSerializableQuaternion::operator Quaternion() const {
    const float length = std::sqrt(x * x + y * y + z * z + w * w);
    if (length == 0) return {};
    if (std::abs(length - 1) < 1e-5f) return {x, y, z, w};
    // For example, 0, 0, 3, 4 has the length 5 and becomes 0, 0, 0.6, 0.8.
    return {x / length, y / length, z / length, w / length};
}

void JsonSerializableVector3::Members(MemberList& m) {
    m("x", x);
    m("y", y);
    m("z", z);
}
