// Adds new pieces at the edge where a scrolling board begins. ScrollingBoardSystem decides when.
#pragma once
#include "board/level/ScrollingLevelFeatureData.h"
#include "board/spawning/BaseSpawnerSystem.h"

#include <optional>

// Picks the cells with no neighbour behind them. If the board scrolls up, the search goes down, so
// the lowest cell of each column qualifies. Disabled cells count as neighbours too, so a closed
// area doesn't turn the cells in front of it into spawn points.
class ScrollingBoardSpawnPointDetector final : public ISpawnPointDetector {
public:
    ScrollingBoardSpawnPointDetector(const ScrollingLevelFeatureData& featureData,
                                     const Cells& cells)
        : searchDirection_(-featureData.DirectionCoord()), cells_(cells) {}

    bool CanCellBeSpawnPoint(const Cell& cell, const SpawningConfiguration&) const override {
        return !cells_.FindNextCell(cell, searchDirection_, CellsFilter::AllCells);
    }

private:
    const Coord searchDirection_;
    const Cells& cells_;
};

class ScrollingBoardSpawnSystem final : public BaseSpawnerSystem {
public:
    using BaseSpawnerSystem::BaseSpawnerSystem;

    void LoadLevelData(const LevelData& levelData) override;
    Coord SpawnDirection() const override { return Coord::Up; }
    std::vector<Coord> BuildSpawnMaskPoints() const override;

private:
    // The detector is empty until LoadLevelData has run, so this must not be called earlier.
    const ISpawnPointDetector& SpawnPointDetector() const override { return *spawnPointDetector_; }
    // Occupied cells are skipped, so a blocked piece that still sits in the hidden row gets no
    // second one on top.
    bool ShouldTryToSpawnAt(const Cell& cell) const override { return !cell.HasPieceInMainLayer(); }
    void OnPieceSpawned(Piece& piece) override;
    Coord QueueDirection() const override { return queueDirection_; }

    std::optional<ScrollingBoardSpawnPointDetector> spawnPointDetector_;
    Coord queueDirection_;
};
