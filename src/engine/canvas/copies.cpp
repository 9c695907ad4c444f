#include "copies.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "foundation/text/format.h"

void Copies::Members(MemberList& m) {
    m("of", of_);
    m("count", count_);
    m("text", text_);
}

void Copies::OnCreated() {
    for (int i = 1; i <= count_; ++i)
        of_.Copy(Owner(), text_.empty() ? Json() : Json::Table({{"text", Format(text_, i)}}));
}
