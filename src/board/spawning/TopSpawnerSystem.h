// The spawner of ordinary boards: pieces come in from above, as soon as there is room.
#pragma once
#include "BaseSpawnerSystem.h"

struct IGravitySystem;

class TopSpawnerSystem final : public BaseSpawnerSystem, public IWorkingSystem {
public:
    using BaseSpawnerSystem::BaseSpawnerSystem;

    void Start() override;
    bool IsBusy() const override;  // true while a new piece waits for a blocked cell
    Coord SpawnDirection() const override { return Coord::Down; }

private:
    const ISpawnPointDetector& SpawnPointDetector() const override { return *spawnPointDetector_; }
    bool ShouldTryToSpawnAt(const Cell& cell) const override;
    void OnPieceSpawned(Piece& piece) override;

    std::unique_ptr<ISpawnPointDetector> spawnPointDetector_;
    const IGravitySystem* gravitySystem_ = nullptr;
};
