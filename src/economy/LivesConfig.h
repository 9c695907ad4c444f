// How many lives there are. The configuration has it under this name.
#pragma once
#include "foundation/records/members.h"

struct LivesConfig {
    int notLoggedInMaxlives = 5;
    void Members(MemberList& m) { m("NotLoggedInMaxlives", notLoggedInMaxlives); }
};
