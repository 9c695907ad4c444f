// An invisible mask around the board that hides the pieces behind it.
#pragma once
#include "board/model/Coord.h"
#include "foundation/values/rect.h"

#include <optional>
#include <vector>

class BoardSurroundMaskMesh {
public:
    // Covers all mask points that aren't occupied.
    void Build(const std::vector<Coord>& occupants, const std::vector<Coord>& maskPoints);
    void AddQuad(Coord at, bool shrinkTop = false, bool shrinkBottom = false,
                 bool shrinkLeft = false, bool shrinkRight = false);
    const std::vector<Rect>& Quads() const { return quads_; }

    // The visible part of a piece that is coming out from behind the mask, relative to the piece.
    // Returns nullopt if the piece doesn't touch the mask.
    std::optional<Rect> FindVisiblePart(Vector2 piece) const;

private:
    std::vector<Rect> quads_;
};
