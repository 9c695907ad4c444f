#include "copies.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "foundation/text/format.h"

void Copies::Members(MemberList& m) {
    m("of", template_);
    m("count", count_);
    m("text", text_);
}

void Copies::OnCreated() {
    for (int i = 1; i <= count_; ++i)
        template_.Copy(Owner(), text_.empty() ? Json() : Json::Table({{"text", Format(text_, i)}}));
}
