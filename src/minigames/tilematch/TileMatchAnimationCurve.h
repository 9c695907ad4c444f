// The 31 easing curves, by name: "Linear", "InSine", "OutBounce", "InOutBack" …
#pragma once
#include <string_view>

namespace tiles {
class TileMatchAnimationCurve {
public:
    // Unknown names give "OutQuad".
    static TileMatchAnimationCurve GetAnimationWithName(std::string_view ease);
    float operator()(float progress) const;  // from 0 to 1; some overshoot

private:
    enum class End { In, Out, InOut };  // which end is slow
    using Shape = float (*)(float);
    TileMatchAnimationCurve(Shape shape, End end) : shape_(shape), end_(end) {}

    Shape shape_;  // slow at the start
    End end_;
};
}  // namespace tiles
