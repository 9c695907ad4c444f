/*
 * Lays copies of the street pictures side by side along the track and blends their tints. Build
 * picks a picture for each piece by the street under its middle, then sets the left and right
 * colours that Modify later spreads over the corners.
 */
#include "LevelRushQuay.h"

#include "LevelRushTrack.h"
#include "engine/draw/draw_list.h"
#include "engine/node/rectangle.h"

#include <cmath>

void LevelRushQuayLight::Modify(std::vector<Vertex>& corners) {
    const Rect area = Owner().GetRectangle().Local();
    for (Vertex& corner : corners)
        corner.colour = Premultiplied(
            LerpNoClamp(left, right, std::clamp((corner.x - area.x) / area.width, 0.0f, 1.0f)));
}

void LevelRushQuay::Members(MemberList& m) {
    m("streets", streets_);
    m("pieceWidth", pieceWidth_);
}

Node& LevelRushQuay::AddPiece(int number, const std::vector<float>& streetEnds) {
    // With a width of 800, piece 2 has its middle at 2000. If the streets end at 900, 1680 and
    // 2900, it belongs to the third. Pieces beyond the last end keep the last street.
    const float middle = (float(number) + 0.5f) * pieceWidth_;
    std::size_t street = 0;
    while (street + 1 < streetEnds.size() && streetEnds[street] < middle) ++street;
    Node& piece = Owner().Add(streets_[street % streets_.size()]->Copy());
    piece.SetActive(true);
    SetTrackPosition(piece, middle);
    return piece;
}

// Blends the colours where two pieces meet.
void LevelRushQuay::Build(const std::vector<float>& streetEnds) {
    constexpr float widestWindow = 7000;
    // A track that ends at 5000 gives 7000 / 800, rounded up to 9, so the pieces run from -1 to 9.
    const int last = int(std::ceil(std::max(widestWindow, streetEnds.back() + 1000) / pieceWidth_));
    std::vector<LevelRushQuayLight*> before;
    for (int number = -1; number <= last; ++number) {
        const auto lights = AddPiece(number, streetEnds).FindAllBelow<LevelRushQuayLight>();
        for (std::size_t i = 0; i < lights.size(); ++i) {
            // Edges without a neighbour keep this plain colour.
            lights[i]->left = lights[i]->right = lights[i]->colour;
            if (i < before.size())
                before[i]->right = lights[i]->left =
                    LerpNoClamp(before[i]->colour, lights[i]->colour, 0.5f);
        }
        before = lights;
    }
}
