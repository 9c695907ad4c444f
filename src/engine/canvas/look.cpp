#include "look.h"

#include "foundation/records/members.h"

void Look::Members(MemberList& m) {
    m("palette", palette);
    m("effects", effects);
    m("sizes", sizes);
    m("board", board);
}

void Look::OnMembersRead() {
    for (const auto& [name, colour] : palette) Palette::Set(name, colour);
}
