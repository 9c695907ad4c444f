// The order in which gravity goes through a board's cells.
#pragma once
#include <vector>

class Cell;
class Cells;
class GravityDestinationSearcher;
struct IGravityCellsFilter;
struct ISpawnerSystem;

namespace GravityCellSorter {
// All cells, starting with the ones furthest from where pieces come in. Cells at the same distance
// are sorted from left to right.
std::vector<Cell*> SortCells(const Cells& cells,
                             const GravityDestinationSearcher& destinationSearcher,
                             const ISpawnerSystem& spawnerSystem,
                             const IGravityCellsFilter& cellsFilter);
}  // namespace GravityCellSorter
