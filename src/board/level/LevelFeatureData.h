// A record in a level file next to the board itself: goals, spawners, regions. A level has at most
// one of each class, under the id that the class has in Kinds<LevelFeatureData>.
#pragma once
#include "foundation/records/kinds.h"
#include "foundation/records/members.h"

struct LevelFeatureData {
    virtual ~LevelFeatureData() = default;
    virtual void Members(MemberList& m) = 0;
    virtual void OnMembersRead() {}
};
