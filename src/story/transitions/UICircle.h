// A disc or a ring about its node's pivot, or a part of one.
#pragma once
#include "engine/canvas/graphic.h"

#include <vector>

struct Picture;

namespace Transitions {
class UICircle : public Graphic {
public:
    void Members(MemberList& m) override;

    const Picture* texture = nullptr;  // on each of its segments; none is white
    int fillPercent = 0;
    bool fill = true;   // or it is a ring
    int thickness = 5;  // of the ring
    int segments = 360;

    // From the outer edge to the inner one, four for each segment, of a node that is so wide.
    std::vector<Vector2> Corners(float width, float pivot) const;

protected:
    void DrawPlain(DrawList& list) override;
};
}  // namespace Transitions
