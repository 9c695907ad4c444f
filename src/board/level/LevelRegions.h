// The parts of a board that are played one after another.
#pragma once
#include "LevelFeatureData.h"
#include "board/model/Coord.h"

#include <vector>

struct LevelRegion {
    int top = 1, bottom = 0, left = 0, right = 1;  // cells, inclusive
    bool allowGravityWhenInactive = false;
    bool darkenWhenInactive = true;
    int regionIndex = -1;  // index in the list, set when the file is read

    bool Contains(Coord at) const {
        return left <= at.x && at.x <= right && bottom <= at.y && at.y <= top;
    }

    Vector2 GetRegionCentre() const { return {float(left + right) / 2, float(bottom + top) / 2}; }
    // From the centre of the first cell to that of the last.
    Vector2 GetSize() const { return {float(right - left), float(top - bottom)}; }

    void Members(MemberList& m) {
        m("t", top);
        m("b", bottom);
        m("l", left);
        m("r", right);
        m("g", allowGravityWhenInactive);
        m("d", darkenWhenInactive);
    }
};

struct LevelRegions final : LevelFeatureData {
    std::vector<LevelRegion> regions;  // in the order in which they're played

    void Members(MemberList& m) override { m("rs", regions); }

    void OnMembersRead() override {
        for (int i = 0; LevelRegion & region : regions) region.regionIndex = i++;
    }
};
