// Collects the rectangles that make up a surface. Each shows a part of the same sheet of pictures.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

#include <array>
#include <vector>

class DrawList;
struct Picture;

class MeshHelper {
public:
    // Lower left, lower right, upper left, upper right.
    using Corners = std::array<Vector2, 4>;

    // In texCoords, 0 0 is the lower left corner of the sheet and 1 1 the upper right one.
    struct Quad {
        Corners positions, texCoords;
        Colour color;
    };
    std::vector<Quad> quads;

    void AddQuad(const Rect& area, const Rect& part, Colour color = {});
    void Draw(DrawList& list, const Picture& sheet, Colour tint) const;
};
