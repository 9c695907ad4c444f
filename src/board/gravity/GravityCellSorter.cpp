/*
 * Orders the cells of a board by the longest path on which a piece can reach them from a spawn
 * point, deepest first. SortCells collects the cells and starts a walk at each usable spawn point
 * it meets. All walks write into the same depths, where the largest value wins, and the sort then
 * reads them.
 */
#include "GravityCellSorter.h"

#include "GravityDestinationSearcher.h"
#include "board/spawning/ISpawnerSystem.h"
#include "foundation/log/log.h"

#include <algorithm>
#include <tuple>

namespace {
constexpr LogCategory gravity{"Gravity"};
// The limit holds for all walks of a sort together, as the step count is never reset.
constexpr int maxSteps = 2 * Cells::maxSideLength * Cells::maxSideLength;

// The length of the longest path on which a piece can get to each cell without passing a cell
// twice.
class GravityDepths {
public:
    GravityDepths(const Cells& cells, const GravityDestinationSearcher& searcher)
        : searcher_(searcher), depths_(cells), isOnPath_(cells) {}

    int Get(const Cell& cell) const { return depths_.Get(cell.coord); }

    // Returns false if there are too many paths to follow them all.
    bool WalkFrom(Cell& spawnPoint) {
        next_ = {{&spawnPoint, 0}};
        while (!next_.empty()) {
            if (++steps_ > maxSteps) return false;
            // This has to be a copy: the entry is popped next, and Visit adds to the same vector.
            const auto [cell, depth] = next_.back();
            next_.pop_back();
            // Takes the cells of the previous branch off the path. With A, B and C on the path and
            // a step of depth 1, B and C go, and the new cell follows A.
            BacktrackTo(depth);
            // A cell that is already on the path is skipped, so loops in the links between cells
            // come to an end.
            if (!isOnPath_.Get(cell->coord)) Visit(*cell, int(depth));
        }
        BacktrackTo(0);
        return true;
    }

private:
    struct Step {
        const Cell* cell;
        std::size_t depth;
    };

    void BacktrackTo(std::size_t depth) {
        for (; path_.size() > depth; path_.pop_back()) isOnPath_.Set(path_.back(), false);
    }

    void Visit(const Cell& cell, int depth) {
        path_.push_back(cell.coord);
        isOnPath_.Set(cell.coord, true);
        depths_.Set(cell.coord, std::max(depth, Get(cell)));
        // The path already includes this cell, so its size is the depth of the next one: 1 after
        // the spawn point at depth 0.
        for (const Cell* const next : searcher_.TryFindNextCells(cell))
            next_.push_back({next, path_.size()});
    }

    const GravityDestinationSearcher& searcher_;
    PerCell<int> depths_;
    PerCell<bool> isOnPath_;
    std::vector<Coord> path_;  // the path to the current cell
    std::vector<Step> next_;
    int steps_ = 0;
};
}  // namespace

std::vector<Cell*> GravityCellSorter::SortCells(
    const Cells& cells, const GravityDestinationSearcher& destinationSearcher,
    const ISpawnerSystem& spawnerSystem, const IGravityCellsFilter& cellsFilter) {
    GravityDepths depths(cells, destinationSearcher);
    std::vector<Cell*> sorted;
    bool walksOn = true;
    for (Cell& cell : cells.Iterate(CellsFilter::AllCells)) {
        sorted.push_back(&cell);
        // After a walk gives up, no more are started, but the loop goes on because the result must
        // contain all cells. Depths found so far still count.
        if (walksOn && cellsFilter.CanCellBeUsedForGravity(&cell) &&
            spawnerSystem.IsSpawnPoint(&cell))
            walksOn = depths.WalkFrom(cell);
    }
    if (!walksOn)
        Log::Warning(
            gravity,
            "This board of {0} by {1} cells has too many paths for falling pieces, so some "
            "will fall in a different order",
            cells.Columns(), cells.Rows());
    // Depths are negated to put the largest first: 8 becomes -8 and sorts before -3. Lower pieces
    // then leave their cells before the ones above look for room. Cells equal in depth and column
    // keep the order of the board.
    std::ranges::stable_sort(sorted, {}, [&](const Cell* cell) {
        return std::tuple(-depths.Get(*cell), cell->coord.x);
    });
    return sorted;
}
