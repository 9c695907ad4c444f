// A part of a scrolling board that views mark. Top and right are the first row and column outside
// it.
#pragma once
#include "foundation/values/vector.h"

struct ScrollingBoardGoalArea {
    int top = 1, bottom = 0, left = 1, right = 0;

    Vector2 Centre() const {  // in cells
        return {float(left) + float(right - left) * 0.5f - 0.5f,
                float(bottom) + float(top - bottom) * 0.5f - 0.5f};
    }
    Vector2 Size() const { return {float(right - left), float(top - bottom)}; }
};
