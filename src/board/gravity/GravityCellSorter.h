// The order in which a board's cells fall and are asked to fall.
#pragma once
#include <vector>

class Cell;
class Cells;
class GravityDestinationSearcher;
struct IGravityCellsFilter;
struct ISpawnerSystem;

namespace GravityCellSorter {
// All cells, those first that lie furthest from where pieces come in; of equals the left ones.
std::vector<Cell*> SortCells(const Cells& cells,
                             const GravityDestinationSearcher& destinationSearcher,
                             const ISpawnerSystem& spawnerSystem,
                             const IGravityCellsFilter& cellsFilter);
}  // namespace GravityCellSorter
