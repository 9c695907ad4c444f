#include "ClusterUtility.h"

#include "Matchable.h"
#include "board/power/Power.h"

#include <algorithm>

// ---------------------------------------------------------------- of a whole board
namespace {
constexpr short noMatch = -1;
constexpr std::size_t smallestCluster = 3;

bool IsValidForMatching(const Cell& cell, const Piece& piece) {
    return piece.Has<Matchable>() && !piece.Has<Power>() &&
           !cell.HasComponentInAnyLayer<MatchBlocker>() &&
           !piece.Busyness().Get<IMatchClusterBlockingBusyState>();
}

short MatchColourOf(const Cell& cell) {
    const Piece* const piece = cell.GetPiece();
    return piece && IsValidForMatching(cell, *piece) ? short(ColorableState::TryGetColour(piece))
                                                     : noMatch;
}
}  // namespace

void ClusterTable::UpdateClusterInformation(const Cells& cells) {
    for (Cluster& cluster : clustersPerGroup_) cluster.coords.clear();
    Prepare(cells);
    int number = 0;
    for (int start = 0, end = int(colours_.size()); start < end; ++start) {
        if (colours_[std::size_t(start)] == noMatch) continue;
        const std::span<int> group = CollectGroup(start);
        ++number;
        if (group.size() >= smallestCluster) ExtractResult(number, group);
    }
}

void ClusterTable::Prepare(const Cells& cells) {
    width_ = cells.Columns() + 1;  // one column is the border of both sides
    colours_.assign(std::size_t(width_ * (cells.Rows() + 2)), noMatch);
    group_.resize(colours_.size());
    for (const Cell& cell : cells.Iterate(CellsFilter::OnlyEnabledCells))
        colours_[std::size_t(cell.coord.x + 1 + (cell.coord.y + 1) * width_)] = MatchColourOf(cell);
}

// Takes the group out of the colours.
std::span<int> ClusterTable::CollectGroup(int start) {
    short* const colours = colours_.data();
    int* const group = group_.data();
    const int sides[] = {-1, width_, 1, -width_};
    const short colour = std::exchange(colours[start], noMatch);
    std::size_t count = 0;
    group[count++] = start;
    for (std::size_t i = 0; i < count; ++i) {
        for (const int side : sides) {
            const int next = group[i] + side;
            if (colours[next] != colour) continue;
            colours[next] = noMatch;
            group[count++] = next;
        }
    }
    return {group, count};
}

void ClusterTable::ExtractResult(int number, std::span<int> group) {
    auto cluster = std::ranges::find(clustersPerGroup_, number, &Cluster::number);
    if (cluster == clustersPerGroup_.end())
        cluster = clustersPerGroup_.insert(cluster, Cluster{number, {}});
    std::ranges::sort(group);
    for (const int place : group)
        cluster->coords.push_back({place % width_ - 1, place / width_ - 1});
}

// ---------------------------------------------------------------- around one piece
namespace {
// Depth first, in the order of the neighbours.
template <class Matching>
std::vector<Piece*> FindNeighborMatches(Piece& origin, const NeighborCache& neighborCache,
                                        const Matching& matches) {
    std::vector<Piece*> found, next = {&origin};
    while (!next.empty()) {
        Piece* const piece = next.back();
        next.pop_back();
        if (!piece->Has<Colorable>() || std::ranges::find(found, piece) != found.end()) continue;
        found.push_back(piece);
        const NeighborCells& neighbors = neighborCache.GetNeighbors(piece->Cell());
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

std::vector<Piece*> ClusterUtility::FindCluster(Piece& origin, const NeighborCache& neighborCache) {
    if (IsPowerPiece(origin)) return FindNeighborMatches(origin, neighborCache, IsPowerPiece);
    const auto* const colour = origin.GetState<ColorableState>();
    return FindNeighborMatches(origin, neighborCache, [&](const Piece& piece) {
        const auto* const other = piece.GetState<ColorableState>();
        return colour && other && other->Colors() == colour->Colors() && TakesPartInMatching(piece);
    });
}

std::vector<Piece*> ClusterUtility::FindColourableClusterAnyColour(
    Piece& origin, const NeighborCache& neighborCache) {
    if (IsPowerPiece(origin)) return FindNeighborMatches(origin, neighborCache, IsPowerPiece);
    return FindNeighborMatches(origin, neighborCache, [](const Piece& piece) {
        return piece.GetState<ColorableState>() != nullptr;
    });
}
