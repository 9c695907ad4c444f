// How the pieces of a scrolling board move on, and how such a level is won.
#pragma once
#include "LevelFeatureData.h"
#include "board/model/Coord.h"

// Level files store the number, so add new directions at the end.
NAMED_ENUM(ScrollingDirection, Up, Left, Right)

struct ScrollingLevelFeatureData final : LevelFeatureData {
    int clearGoalSize = 3;  // cells from the edge where pieces enter
    bool winByClearing = false;
    ScrollingDirection direction = ScrollingDirection::Up;
    float minSpeed = 0.1f, maxSpeed = 0.25f;  // cells per second
    float acceleration = 0.1f;
    bool allowDiagonalGravity = true;

    Coord DirectionCoord() const {
        switch (direction) {
            case ScrollingDirection::Up: return Coord::Up;
            case ScrollingDirection::Left: return Coord::Left;
            case ScrollingDirection::Right: return Coord::Right;
        }
        return Coord::Down;
    }

    void Members(MemberList& m) override {
        m("wh", clearGoalSize);
        m("wc", winByClearing);
        m("dir", direction);
        m("spd", minSpeed);
        m("spdm", maxSpeed);
        m("acc", acceleration);
        m("dg", allowDiagonalGravity);
    }
};
