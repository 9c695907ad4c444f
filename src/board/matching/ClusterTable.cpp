/*
 * Groups touching pieces of one colour into numbered clusters, by a flood fill over a flat colour
 * grid (the fast pass), by one over the pieces themselves (the direct pass), or by both. An update
 * first clears the numbers that a direct pass left on the pieces, then empties the lists, then
 * runs what the FormationChecking switches ask for. If both passes run, each fills its own list.
 */
#include "ClusterTable.h"

#include "FormationChecking.h"
#include "Matchable.h"

#include <algorithm>

void ClusterTable::Clusters::Empty() {
    for (Cluster& cluster : all) cluster.coords.clear();
}

RecycledList<Coord>& ClusterTable::Clusters::operator[](int number) {
    // Entries are never removed, only emptied, and a new number goes to the end: if 5 was used
    // before 2, it stays first. A new entry may move the others, so don't keep the returned
    // reference.
    const auto known = std::ranges::find(all, number, &Cluster::number);
    return known != all.end() ? known->coords : all.emplace_back(number).coords;
}

void ClusterTable::UpdateClusterInformation(const Cells& cells,
                                            const NeighborCache& neighborCache) {
    using namespace FormationChecking;
    if (std::exchange(arePiecesNumbered_, false)) ClearClusterInfo(cells);
    clustersPerGroup_.Empty();
    fastPassClusters_.Empty();
    if (useFastSearch) RunFastPass(cells, runBothSearches ? fastPassClusters_ : clustersPerGroup_);
    if (!useFastSearch || runBothSearches) RunDirectPass(cells, neighborCache);
}

void ClusterTable::RunFastPass(const Cells& cells, Clusters& found) {
    colours_.Read(cells);
    int number = 0;
    for (int start = 0; start < colours_.CellCount(); ++start) {
        if (!colours_.HasColour(start)) continue;
        const std::span<int> group = colours_.TakeGroup(start);
        // Counted before the size check, hence the gaps: groups of 1, 4 and 3 pieces give clusters
        // 2 and 3.
        ++number;
        if (group.size() < FormationChecking::minFormationSize) continue;
        std::ranges::sort(group);
        RecycledList<Coord>& coords = found[number];
        for (const int place : group) coords.push_back(colours_.CoordAt(place));
    }
}

// ---------------------------------------------------------------- the direct pass
static MatchableState* FindMatchable(const Cell& cell) {
    const Piece* const piece = cell.GetPiece();
    const bool joins = piece && !cell.HasComponentInAnyLayer<MatchBlocker>() &&
                       !piece->Busyness().BlocksClusters();
    return joins ? piece->GetState<MatchableState>() : nullptr;
}

static void NumberCluster(int number, const Cell& cell, const NeighborCache& neighborCache,
                          RecycledList<Coord>& cluster) {
    // Must be set before the neighbours are visited, as a non-zero id is what stops the recursion
    // from coming back.
    FindMatchable(cell)->clusterId = number;
    cluster.push_back(cell.coord);
    const MatchColors colour = ColorableState::TryGetColour(cell.GetPiece());
    for (const Cell* const next : neighborCache.GetNeighbors(&cell)) {
        const auto* const matchable = FindMatchable(*next);
        if (matchable && !matchable->clusterId &&
            ColorableState::TryGetColour(next->GetPiece()) == colour)
            NumberCluster(number, *next, neighborCache, cluster);
    }
}

// Also lists single pieces and pairs. Each cluster is in the order in which its cells were visited.
void ClusterTable::RunDirectPass(const Cells& cells, const NeighborCache& neighborCache) {
    int number = 0;
    for (const Cell& cell : cells.Iterate(CellsFilter::OnlyEnabledCells)) {
        const auto* const matchable = FindMatchable(cell);
        // Counts matchable pieces, not clusters. It starts at 1, so 0 can mean unnumbered. If the
        // first three pieces form one cluster, the next one gets 4.
        number += matchable != nullptr;
        if (matchable && !matchable->clusterId)
            NumberCluster(number, cell, neighborCache, clustersPerGroup_[number]);
    }
    arePiecesNumbered_ = true;
}

// Includes disabled cells, as a cell may have been disabled since its piece was numbered.
void ClusterTable::ClearClusterInfo(const Cells& cells) {
    for (const Cell& cell : cells.Iterate(CellsFilter::AllCells))
        if (const Piece* const piece = cell.GetPiece())
            if (auto* const matchable = piece->GetState<MatchableState>()) matchable->clusterId = 0;
}
