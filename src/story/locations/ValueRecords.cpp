#include "ValueRecords.h"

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
    if (heading_) *this = Turn::FromAngles({0, *heading_, 0});
}

void JsonSerializableVector3::Members(MemberList& m) {
    m("x", x);
    m("y", y);
    m("z", z);
}
