// The 31 ways in which something gets going and comes to rest, by their names: "Linear", "InSine",
// "OutBounce", "InOutBack" …
#pragma once
#include <string_view>

namespace tiles {
class TileMatchAnimationCurve {
public:
    // What it doesn't know is "OutQuad".
    static TileMatchAnimationCurve GetAnimationWithName(std::string_view ease);
    float operator()(float progress) const;  // from 0 to 1; some go too far on the way

private:
    enum class End { In, Out, InOut };  // that is soft
    using Shape = float (*)(float);
    TileMatchAnimationCurve(Shape shape, End end) : shape_(shape), end_(end) {}

    Shape shape_;  // soft at its beginning
    End end_;
};
}  // namespace tiles
