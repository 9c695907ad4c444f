// Cuts one axis of a sprite where its border ends, and where its second half begins as the mirror
// image of the first.
#pragma once
#include <optional>
#include <vector>

struct SliceAxis {
    float outerLow, innerLow, innerHigh, outerHigh;  // on the texture
    float scale;                                     // from there to units
    float length;                                    // that is drawn
    bool isHalf;                                     // the texture has its first half only
    float halfTexel;
};

enum class SliceStage { First, Center, Last };

// Where one ends; it begins where the one before it has ended.
struct Slice {
    float pos, tc;
    SliceStage stage;
};

std::vector<Slice> CutIntoSlices(const SliceAxis& axis);
