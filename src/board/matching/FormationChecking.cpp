/*
 * Lays the shapes of formations over clusters and judges swaps by the clusters they would make.
 * The searches try shapes in order of priority, with each cell of the cluster as the origin, and
 * give up on clusters below minFormationSize. Swaps are judged in two ways: WillSwapMakeMatch
 * really moves the pieces and searches through ClusterUtility, while FindFormationValueOfSwap uses
 * a ColourGrid, which the caller must have read from the present board.
 */
#include "FormationChecking.h"

#include "ClusterUtility.h"
#include "ColourGrid.h"
#include "Matchable.h"
#include "board/attacks/Power.h"
#include "board/gravity/Gravity.h"
#include "foundation/collections/contains.h"

#include <algorithm>

namespace {
using FormationChecking::minFormationSize;

using Shape = MergeFormations::Shape;

// Doesn't test the origin itself, so callers must take it from the cluster.
bool Fits(std::span<const Coord> shape, Coord origin, std::span<const Coord> cluster) {
    return std::ranges::all_of(shape, [&](Coord at) { return Contains(cluster, at + origin); });
}

// Shapes can overlap, so cells already selected are skipped. The size of the list is therefore the
// number of different cells.
void AddShapeCoords(std::span<const Coord> shape, Coord origin, RecycledList<Coord>& selected) {
    const auto select = [&](Coord coord) {
        if (!Contains(selected, coord)) selected.push_back(coord);
    };
    select(origin);
    for (const Coord at : shape) select(at + origin);
}

// The first shape that fits, and where it does.
struct Place {
    const Shape* shape = nullptr;
    Coord origin;
};

Place FindFirstFit(std::span<const Coord> cluster, const MergeFormations& formations,
                   std::size_t maxSize) {
    if (cluster.size() < minFormationSize) return {};
    for (const Shape& shape : formations.Shapes()) {
        // The two limits differ: count is the number of listed coords, while cells includes an
        // origin that isn't listed. A row of three lists 2 coords but needs a cluster of 3 cells.
        if (shape.count > maxSize || shape.cells > cluster.size()) continue;
        for (const Coord origin : cluster)
            if (Fits(formations.CoordsOf(shape), origin, cluster)) return {&shape, origin};
    }
    return {};
}

RecycledList<Coord> CoordsOf(std::span<Piece* const> pieces) {
    RecycledList<Coord> coords;
    coords.reserve(pieces.size());
    // Pieces without a cell are left out, so the result can be shorter than the input.
    for (const Piece* const piece : pieces)
        if (const Cell* const cell = piece->Cell()) coords.push_back(cell->coord);
    return coords;
}

template <class Component> bool HasComponent(const Piece* piece) {
    return piece && piece->Has<Component>();
}
}  // namespace

// ---------------------------------------------------------------- formations in a cluster
// Unlike the fast search, this always selects the winner's other rotations too.
static const MergeFormation* FindBestFormationDirectly(std::span<const Coord> cluster,
                                                       const MergeFormations& formations,
                                                       RecycledList<Coord>& selectedCoords) {
    const MergeFormation* found = nullptr;
    for (const MergeFormation& formation : formations) {
        // Tested once for each formation, so the winner's remaining rotations are still searched,
        // whatever its flag says.
        if (found && !formation.canBeRemovedAsSecondaryFormation) continue;
        for (const CoordAngle angle : formation.angles)
            for (const std::vector<Coord> coords = formation.GetRotationFormation(angle);
                 const Coord origin : cluster)
                if (Fits(coords, origin, cluster)) {
                    if (!found) found = &formation;
                    AddShapeCoords(coords, origin, selectedCoords);
                }
    }
    return found;
}

const MergeFormation* FormationChecking::FindBestFormationInCluster(
    std::span<const Coord> cluster, const MergeFormations& formations,
    RecycledList<Coord>& selectedCoords) {
    selectedCoords.clear();
    if (cluster.size() < minFormationSize) return nullptr;
    if (!useFastSearch) return FindBestFormationDirectly(cluster, formations, selectedCoords);
    const MergeFormation* found = nullptr;
    for (const Shape& shape : formations.Shapes()) {
        if (shape.cells > cluster.size()) continue;
        // Once a shape has won, only those allowed as secondary ones can add cells. A two by two
        // block with one more cell beside its bottom row becomes a square; the row of three then
        // adds the fifth cell.
        if (found && !shape.canBeRemovedAsSecondaryFormation) continue;
        const std::span<const Coord> coords = formations.CoordsOf(shape);
        // Doesn't stop at the first fit, so a shape can cover more cells than it has. In a row of
        // six, the row of five fits at the first and at the second cell, and all six are selected.
        for (const Coord origin : cluster) {
            if (!Fits(coords, origin, cluster)) continue;
            if (!found) found = &formations[shape.id];
            AddShapeCoords(coords, origin, selectedCoords);
        }
    }
    return found;
}

bool FormationChecking::ClusterContainsFormation(std::span<const Coord> cluster,
                                                 const MergeFormations& formations) {
    // The cluster's own size as the limit excludes nothing, as a shape that lists more coords
    // couldn't fit anyway.
    return FindFirstFit(cluster, formations, cluster.size()).shape;
}

std::vector<Coord> FormationChecking::TryFindAnyFormationInCluster(
    std::span<const Coord> cluster, const MergeFormations& formations, std::size_t maxSize) {
    const auto [shape, origin] = FindFirstFit(cluster, formations, maxSize);
    if (!shape) return {};
    // The origin is missing from the result unless the formation lists it: an upright row of three
    // that fits at (2, 1) gives (3, 1) and (4, 1).
    return CoordTransformation::TranslateList(formations.CoordsOf(*shape), origin);
}

bool FormationChecking::IsPiecePartOfFormation(Piece& piece, const MergeFormations& formations,
                                               const NeighborCache& neighborCache) {
    // True if the cluster contains a formation anywhere, even if the piece lies outside that
    // shape.
    const auto cluster = ClusterUtility::FindCluster(piece, neighborCache);
    return ClusterContainsFormation(CoordsOf(cluster), formations);
}

// ---------------------------------------------------------------- swaps
bool FormationChecking::IsSwappable(const Piece* piece) {
    if (!piece || piece->IsBusy() || !piece->Has<Gravity>()) return false;
    const Cell* const cell = piece->Cell();
    return cell && !cell->HasComponentInAnyLayer<MatchBlocker>() &&
           !cell->HasComponentInAnyLayer<GravityBlocker>();
}

SwapType FormationChecking::DetectSwapType(const Cell* a, const Cell* b) {
    if (!a || !b) return SwapType::Invalid;
    const Piece* const first = a->GetPiece();
    const Piece* const partner = b->GetPiece();
    // The first cell needs a piece, but the second may be empty: moving a piece into a gap is a
    // normal swap. Whether the cells are neighbours isn't checked.
    if (!IsSwappable(first) || (partner && !IsSwappable(partner))) return SwapType::Invalid;
    return HasComponent<Power>(first) && HasComponent<Power>(partner) ? SwapType::Combo
                                                                      : SwapType::Normal;
}

void FormationChecking::SwapPieces(Cell& a, Cell& b) {
    Piece* const first = a.GetPiece();
    Piece* const partner = b.GetPiece();
    // Both pieces leave their cells before either gets a new one, so that neither arrives in a
    // cell that the other still holds.
    if (first) first->SetCell(nullptr);
    if (partner) partner->SetCell(nullptr);
    if (first) first->SetCell(&b);
    if (partner) partner->SetCell(&a);
}

bool FormationChecking::WillSwapMakeMatch(Coord a, Coord b, const Cells& cells,
                                          const MergeFormations& formations,
                                          const NeighborCache& neighborCache) {
    Cell* const from = cells.Get(a, CellsFilter::OnlyEnabledCells);
    Cell* const to = cells.Get(b, CellsFilter::OnlyEnabledCells);
    for (const Cell* const cell : {from, to})
        if (!cell || cell->HasComponentInAnyLayer<MatchBlocker>()) return false;
    Piece* const first = from->GetPiece();
    Piece* const partner = to->GetPiece();
    const auto matches = [&](Piece* piece) {
        return piece && IsPiecePartOfFormation(*piece, formations, neighborCache);
    };
    // The board is changed from here until the second call, so nothing may return in between. The
    // search reads pieces through their cells and thus sees them as they would be after the swap.
    SwapPieces(*from, *to);
    // A power piece on either side is enough, without any search. Otherwise a formation around
    // either of the two pieces counts.
    const bool makesMatch = HasComponent<Power>(first) || HasComponent<Power>(partner) ||
                            matches(first) || matches(partner);
    SwapPieces(*to, *from);
    return makesMatch;
}

std::size_t FormationChecking::FindFormationValueOfSwap(Coord a, Coord b, const Cells& cells,
                                                        const MergeFormations& formations,
                                                        ColourGrid& colours,
                                                        RecycledList<Coord>& selectedCoords) {
    selectedCoords.clear();
    // Values only the piece that leaves a. To value its partner as well, call this again with a
    // and b exchanged. Pieces of the same colour give an empty group and so 0.
    const std::span<const Coord> cluster = colours.FindGroupAfterSwap(a, b);
    if (cluster.size() < minFormationSize) return 0;
    const Cell* const from = cells.Get(a, CellsFilter::OnlyEnabledCells);
    const Cell* const to = cells.Get(b, CellsFilter::OnlyEnabledCells);
    // Missing cells are Invalid too, so the use of to after that is allowed. Its blockers need a
    // check of their own, because DetectSwapType looks at them only if there is a partner.
    if (DetectSwapType(from, to) == SwapType::Invalid || to->HasComponentInAnyLayer<MatchBlocker>())
        return 0;
    FindBestFormationInCluster(cluster, formations, selectedCoords);
    return selectedCoords.size();
}
