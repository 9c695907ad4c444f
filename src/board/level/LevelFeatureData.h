// A record of the level document besides the board itself: goals, spawners, regions. A level has at
// most one of each kind, under the id with which Kinds<LevelFeatureData> knows its class.
#pragma once
#include "foundation/records/kinds.h"
#include "foundation/records/members.h"

struct LevelFeatureData {
    virtual ~LevelFeatureData() = default;
    virtual void Members(MemberList& m) = 0;
    virtual void OnMembersRead() {}
};
