/*
 * Lists the slice ends in drawing order, each with its position and texture coordinate.
 */
#include "Slices.h"

#include <algorithm>

std::vector<Slice> CutIntoSlices(const SliceAxis& a) {
    const float first = (a.innerLow - a.outerLow) * a.scale,
                last = (a.outerHigh - a.innerHigh) * a.scale;
    const float borders = first + (a.isHalf ? first : last);
    // Borders that don't fit shrink evenly: two of 30 on a length of 40 become 20 each.
    const float shrink = borders > 0 ? std::min(1.0f, a.length / borders) : 1;
    const bool cutsFirst = a.outerLow != a.innerLow, cutsLast = a.outerHigh != a.innerHigh;
    std::vector<Slice> slices;
    if (cutsFirst) slices.push_back({first * shrink, a.innerLow, SliceStage::First});
    auto stage = SliceStage::Center;
    // The mirrored half starts here, so the texture coordinates run back from outerHigh to
    // outerLow.
    if (a.isHalf) slices.push_back({a.length / 2, a.outerHigh - a.halfTexel, stage});
    if (a.isHalf ? cutsFirst : cutsLast) {
        slices.push_back(a.isHalf ? Slice{a.length - first * shrink, a.innerLow, stage}
                                  : Slice{a.length - last * shrink, a.innerHigh, stage});
        stage = SliceStage::Last;
    }
    slices.push_back({a.length, a.isHalf ? a.outerLow : a.outerHigh, stage});
    return slices;
}
