/*
 * Walks from a piece to its neighbours with an explicit stack and collects those that a given test
 * accepts. The two public searches differ only in that test, and both switch to connected power
 * pieces if the origin is one. The test is applied to neighbours, not to the origin, so an origin
 * with a Colorable is listed even if it is blocked.
 */
#include "ClusterUtility.h"

#include "Matchable.h"
#include "board/attacks/Power.h"
#include "foundation/collections/contains.h"

namespace {
// Depth first, in the order of the neighbours.
template <class Matching>
RecycledList<Piece*> FindNeighborMatches(Piece& origin, const NeighborCache& neighborCache,
                                         const Matching& matches) {
    RecycledList<Piece*> found, next = {&origin};
    while (!next.empty()) {
        Piece* const piece = next.back();
        next.pop_back();
        // Checked here and not when pushing, because a piece can be pushed by several neighbours
        // before its turn: in a two by two block, the corner opposite the origin is pushed from
        // both sides. An origin without a Colorable gives an empty list.
        if (!piece->Has<Colorable>() || Contains(found, piece)) continue;
        found.push_back(piece);
        const NeighborCells neighbors = neighborCache.GetNeighbors(piece->Cell());
        // Pushed in reverse, so that the first neighbour is on top and is visited next.
        for (int i = neighbors.count; i-- > 0;)
            if (Piece* const other = neighbors.cells[i]->GetPiece(); other && matches(*other))
                next.push_back(other);
    }
    return found;
}

bool TakesPartInMatching(const Piece& piece) {
    const Cell* const cell = piece.Cell();
    return cell && cell->HasComponentInAnyLayer<Matchable>() &&
           !cell->HasComponentInAnyLayer<MatchBlocker>();
}
}  // namespace

static bool IsPowerPiece(const Piece& piece) { return piece.Has<Power>(); }

RecycledList<Piece*> ClusterUtility::FindCluster(Piece& origin,
                                                 const NeighborCache& neighborCache) {
    if (IsPowerPiece(origin)) return FindNeighborMatches(origin, neighborCache, IsPowerPiece);
    // Null if the origin has no such state. Then no neighbour passes the test.
    const auto* const colour = origin.GetState<ColorableState>();
    return FindNeighborMatches(origin, neighborCache, [&](const Piece& piece) {
        const auto* const other = piece.GetState<ColorableState>();
        return colour && other && other->Colors() == colour->Colors() && TakesPartInMatching(piece);
    });
}

RecycledList<Piece*> ClusterUtility::FindColourableClusterAnyColour(
    Piece& origin, const NeighborCache& neighborCache) {
    if (IsPowerPiece(origin)) return FindNeighborMatches(origin, neighborCache, IsPowerPiece);
    return FindNeighborMatches(origin, neighborCache, [](const Piece& piece) {
        return piece.GetState<ColorableState>() != nullptr;
    });
}
