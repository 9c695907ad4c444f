// Covers places around the board. It shows nothing itself, and hides the pieces behind it.
#pragma once
#include "board/model/Coord.h"
#include "foundation/values/rect.h"

#include <optional>
#include <vector>

class BoardSurroundMaskMesh {
public:
    // Covers those points that no cell occupies.
    void Build(const std::vector<Coord>& occupants, const std::vector<Coord>& maskPoints);
    void AddQuad(Coord at, bool shrinkTop = false, bool shrinkBottom = false,
                 bool shrinkLeft = false, bool shrinkRight = false);
    const std::vector<Rect>& Quads() const { return quads_; }

    // What can be seen of a piece that is on its way from behind it, measured from the piece. None
    // if the piece isn't there.
    std::optional<Rect> FindSeenPart(Vector2 piece) const;

private:
    std::vector<Rect> quads_;
};
