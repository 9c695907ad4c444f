#include "look.h"

#include "foundation/records/members.h"

void Look::Members(MemberList& m) { m("palette", palette); }

void Look::OnMembersRead() {
    for (const auto& [name, colour] : palette) Palette::Set(name, colour);
}
