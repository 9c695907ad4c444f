// The cells where pieces come in. Call Rebuild when cells open or close.
#pragma once
#include "ISpawnerSystem.h"
#include "board/model/PerCell.h"

class IGameBoard;

// Decides which cells count as spawn points, so that SpawnPoints needs no rule of its own.
struct ISpawnPointDetector {
    virtual ~ISpawnPointDetector() = default;
    virtual bool CanCellBeSpawnPoint(const Cell& cell, const SpawningConfiguration&) const = 0;
};

class SpawnPoints final : public ISpawnPoints {
public:
    explicit SpawnPoints(const Cells& cells) : cells_(cells) {}

    void Rebuild(const SpawningConfiguration& configuration, const ISpawnPointDetector& detector);

    const std::vector<Cell*>& IterateSpawnPoints() const override { return spawnerCells_; }
    bool IsSpawnPoint(const Cell* cell) const override {
        // A null cell is never a spawn point. The grid answers by coordinate, without a search
        // through the list.
        return cell && spawnerLocations_.Get(cell->coord);
    }

private:
    const Cells& cells_;
    // Holds the same cells as the grid below. Rebuild must change both together.
    std::vector<Cell*> spawnerCells_;
    PerCell<bool> spawnerLocations_;
};
