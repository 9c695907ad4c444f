// Cuts a sprite along one axis: where its borders end, and in the middle if its second half is the
// mirror image of the first.
#pragma once
#include <optional>
#include <vector>

struct SliceAxis {
    float outerLow, innerLow, innerHigh, outerHigh;  // on the texture
    float scale;                                     // from the texture to units
    float length;                                    // to draw, in units
    bool isHalf;                                     // the texture only has its first half
    float halfTexel;
};

enum class SliceStage { First, Center, Last };

// The end of a slice. It starts where the previous one ends.
struct Slice {
    float pos, tc;
    SliceStage stage;
};

std::vector<Slice> CutIntoSlices(const SliceAxis& axis);
