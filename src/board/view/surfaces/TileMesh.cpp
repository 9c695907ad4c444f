#include "TileMesh.h"

#include "Point.h"
#include "engine/draw/picture.h"
#include "foundation/collections/contains.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int spritesPerAxis = 4;
constexpr Rect insideOfTile{0.259f, 0.509f, 0.231f, 0.231f};  // the middle of the full picture

// Which picture of the sheet to use, counted row by row from below. The sheets of all TileMeshes
// are drawn in this order. The index is the sum of the cells around a corner: 1 upper left, 2 upper
// right, 4 lower left, 8 lower right.
constexpr int spriteIndices[] = {-1, 6, 4, 5, 14, 10, 7, 2, 12, 11, 8, 3, 13, 0, 1, 9};
}  // namespace

// Returns the index into spriteIndices for the upper right corner of a cell.
static int FindCellsAround(Coord at, auto isThere) {
    return isThere(at + Coord::Up) | isThere(at + Coord{1, 1}) << 1 | isThere(at) << 2 |
           isThere(at + Coord::Right) << 3;
}

struct TileMesh::BuildState {
    std::vector<Coord> occupants;
    const BuildOptions& options;
    Coord low, high;  // the lower left and the upper right corner

    const GrowingCell* FindGrowing(Coord at) const {
        if (!options.growing) return nullptr;
        const auto found = std::ranges::find(*options.growing, at, &GrowingCell::at);
        return found == options.growing->end() ? nullptr : &*found;
    }

    bool Has(Coord at) const {
        const GrowingCell* const growing = FindGrowing(at);
        return growing ? growing->amount >= 1 : Contains(occupants, at);
    }

    // The part of the cell that the surface covers. If there is none, its width isn't positive.
    Rect PartOf(Coord at) const {
        const GrowingCell* const growing = FindGrowing(at);
        const float size =
            growing ? std::min(growing->amount, 1.0f) : float(Contains(occupants, at));
        if (options.revealMode == RevealMode::FromCentre)
            return {float(at.x) - size / 2, float(at.y) - size / 2, size, size};
        const float left = options.revealMode == RevealMode::RightToLeft ? 0.5f - size : -0.5f;
        return {float(at.x) + left, float(at.y) - 0.5f, size, 1};
    }

    template <class Call> void ForEachCell(Call call) const {
        for (int y = low.y; y <= high.y; ++y)
            for (int x = low.x; x <= high.x; ++x) call(Coord{x, y});
    }
};

void TileMesh::Members(MemberList& m) {
    m("sheet", sheet);
    m("tint", tint);
    m("order", order_);
    m("sampleMargin", sampleMargin_);
    m("wobbleFactor", wobbleFactor_);
    m("wobbleSpeed", wobbleSpeed_);
    m("wobbleSpread", wobbleSpread_);
}

void TileMesh::Build(std::vector<Coord> occupants, const BuildOptions& options) {
    Clear();
    if (occupants.empty()) return;
    BuildState state{std::move(occupants), options, {}, {}};
    state.low = state.high = state.occupants[0];
    for (const Coord at : state.occupants) {
        state.low = Min(state.low, at);
        state.high = Max(state.high, at);
    }
    state.low = state.low - Coord{1, 1};
    if (!options.outline.empty()) return AddInsideOutline(state);
    if (options.growing || !options.drawEdges) AddTiles(state);
    if (options.drawEdges) AddIntersections(state);
}

void TileMesh::AddTiles(const BuildState& state) {
    if (state.options.growing)
        for (const GrowingCell& cell : *state.options.growing) AddTile(state, cell.at);
    if (state.options.drawEdges && state.options.edgeBlend >= 1) return;
    state.ForEachCell([&](Coord at) {
        if (state.Has(at) && !state.FindGrowing(at)) AddTile(state, at);
    });
}

void TileMesh::AddTile(const BuildState& state, Coord at) {
    const Rect part = state.PartOf(at);
    if (part.width > 0) mesh_.AddQuad(part, insideOfTile);
}

Rect TileMesh::PictureFor(int cellsAround) const {
    constexpr float side = 1.0f / spritesPerAxis;
    const int column = spriteIndices[cellsAround] % spritesPerAxis,
              row = spriteIndices[cellsAround] / spritesPerAxis;
    return {float(column) * side + sampleMargin_, float(row) * side + sampleMargin_,
            side - 2 * sampleMargin_, side - 2 * sampleMargin_};
}

void TileMesh::AddIntersections(const BuildState& state) {
    state.ForEachCell([&](Coord at) {
        if (const int cells = FindCellsAround(at, [&](Coord cell) { return state.Has(cell); }))
            mesh_.AddQuad({float(at.x), float(at.y), 1, 1}, PictureFor(cells),
                          {1, 1, 1, state.options.edgeBlend});
    });
}

// Each cell gets a quarter of the pictures at its four corners. Where the outline has an inner
// corner, its rounding is in a cell that isn't there. It's covered together with the cells next to
// it.
void TileMesh::AddInsideOutline(const BuildState& state) {
    const auto isInside = [&](Coord at) { return Contains(state.options.outline, at); };
    state.ForEachCell([&](Coord at) {
        const Rect whole{float(at.x), float(at.y), 1, 1};
        const Rect picture = PictureFor(FindCellsAround(at, isInside));
        for (const Coord side : {Coord{0, 0}, Coord{1, 0}, Coord{0, 1}, Coord{1, 1}}) {
            const Coord cell = at + side, beside = at + Coord{1 - side.x, side.y},
                        across = at + Coord{side.x, 1 - side.y};
            Rect part = state.PartOf(cell);
            if (!isInside(cell) && state.PartOf(beside).width > 0) {
                part = state.PartOf(across);
                part.y += float(cell.y - across.y);
            }
            part = part.Intersection(whole);
            if (part.width > 0)
                mesh_.AddQuad(part, {picture.x + (part.x - whole.x) * picture.width,
                                     picture.y + (part.y - whole.y) * picture.height,
                                     part.width * picture.width, part.height * picture.height});
        }
    });
}

void TileMesh::Draw(DrawList& list) {
    if (!sheet) return;
    list.SetMaterial(material.get());
    if (wobbleFactor_ > 0)
        Deform().Draw(list, *sheet, tint);
    else
        mesh_.Draw(list, *sheet, tint);
}

MeshHelper TileMesh::Deform() const {
    MeshHelper deformed = mesh_;
    for (MeshHelper::Quad& quad : deformed.quads)
        for (Vector2& place : quad.positions)
            place.x += wobbleFactor_ * sinf(place.x + place.y * wobbleSpread_ +
                                            float(frameClock.time) * wobbleSpeed_);
    return deformed;
}
