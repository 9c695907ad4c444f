// Where new pieces come in.
#pragma once
#include "board/model/Coord.h"

#include <vector>

class Cell;
struct SpawningConfiguration;

struct ISpawnPoints {
    virtual ~ISpawnPoints() = default;
    virtual const std::vector<Cell*>& IterateSpawnPoints() const = 0;
    virtual bool IsSpawnPoint(const Cell* cell) const = 0;
};

struct ISpawnerSystem {
    virtual ~ISpawnerSystem() = default;

    // Empty if the level has none.
    virtual const ::SpawningConfiguration& SpawningConfiguration() const = 0;
    virtual bool SpawningDisabled() const = 0;
    virtual void SetSpawningDisabled(bool disabled) = 0;
    virtual bool IsSpawnPoint(const Cell* cell) const = 0;
    virtual Coord SpawnDirection() const = 0;
    virtual const ISpawnPoints& SpawnPoints() const = 0;
    virtual std::vector<Coord> BuildSpawnMaskPoints() const = 0;  // where views clip new pieces
};
