// Which animation of a figure goes with a number of hits left.
#pragma once
#include "foundation/records/members.h"

#include <algorithm>
#include <string>
#include <vector>

struct AnimNameAtHitPoint {
    int hitPoints = 0;
    std::string animName;

    void Members(MemberList& m) {
        m("hitPoints", hitPoints);
        m("animName", animName);
    }
};

// The first one for exactly this number; none: nothing plays.
inline const std::string* FindAnimName(const std::vector<AnimNameAtHitPoint>& names,
                                       int hitPoints) {
    const auto found = std::ranges::find(names, hitPoints, &AnimNameAtHitPoint::hitPoints);
    return found == names.end() ? nullptr : &found->animName;
}
