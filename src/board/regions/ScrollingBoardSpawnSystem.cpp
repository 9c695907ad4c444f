/*
 * Sets up spawning from the level's scroll direction and marks each new piece as busy, so that it
 * can't match until ScrollingBoardSystem releases it.
 */
#include "ScrollingBoardSpawnSystem.h"

#include "ScrollingSpawnBusyState.h"
#include "board/level/LevelData.h"
#include "board/systems/IGameBoard.h"

void ScrollingBoardSpawnSystem::LoadLevelData(const LevelData& levelData) {
    const auto& featureData = *levelData.GetData<ScrollingLevelFeatureData>();
    // Set before the base class loads, so that both overrides have their values if it asks for
    // them.
    spawnPointDetector_.emplace(featureData, gameBoard_.Cells());
    queueDirection_ = -featureData.DirectionCoord();
    BaseSpawnerSystem::LoadLevelData(levelData);
}

void ScrollingBoardSpawnSystem::OnPieceSpawned(Piece& piece) {
    piece.Busyness().Set<ScrollingSpawnBusyState>();
}

std::vector<Coord> ScrollingBoardSpawnSystem::BuildSpawnMaskPoints() const {
    std::vector<Coord> points;
    for (const Cell* const cell : SpawnPoints().IterateSpawnPoints()) points.push_back(cell->coord);
    return points;
}
