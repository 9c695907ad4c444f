// The animation that a figure plays when it has this many hit points left.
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

// Returns the first animation for exactly this number, or null.
inline const std::string* FindAnimName(const std::vector<AnimNameAtHitPoint>& names,
                                       int hitPoints) {
    const auto found = std::ranges::find(names, hitPoints, &AnimNameAtHitPoint::hitPoints);
    return found == names.end() ? nullptr : &found->animName;
}
