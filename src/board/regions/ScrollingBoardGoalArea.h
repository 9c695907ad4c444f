// A part of a scrolling board that views mark. Top and right are the first row and column outside
// it.
#pragma once
#include "board/model/Coord.h"

struct ScrollingBoardGoalArea {
    int top = 1, bottom = 0, left = 1, right = 0;

    bool Contains(Coord at) const {
        return at.x >= left && at.x < right && at.y >= bottom && at.y < top;
    }
};
