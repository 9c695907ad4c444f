// A disc or a ring around its node's pivot, or a part of one.
#pragma once
#include "engine/canvas/graphic.h"

#include <vector>

struct Picture;

namespace Transitions {
class UICircle : public Graphic {
public:
    void Members(MemberList& m) override;

    const Picture* texture = nullptr;  // repeated on each segment; null: white
    int fillPercent = 0;
    bool fill = true;   // a disc, otherwise a ring
    int thickness = 5;  // of the ring
    int segments = 360;

    // The corners of the segments that are drawn, four for each, between the outer and the inner
    // edge. width is the node's width.
    std::vector<Vector2> Corners(float width, float pivot) const;

protected:
    void DrawContent(DrawList& list) override;
};
}  // namespace Transitions
