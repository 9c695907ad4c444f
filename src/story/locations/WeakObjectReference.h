// Names a scene, a template or another file of the content without loading it.
#pragma once
#include "foundation/records/kinds.h"

struct WeakObjectReference {
    std::string guid;
    void Members(MemberList& m) { m("guid", guid); }
};
