/*
 * Connects spawning at the top with gravity: cells that are empty, unblocked and not taken by a
 * fall are offered for spawning. Each new piece is marked with a TopSpawnState.
 */
#include "TopSpawnerSystem.h"

#include "TopCellSpawnPointDetector.h"
#include "board/gravity/Gravity.h"
#include "board/gravity/IGravitySystem.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

void TopSpawnerSystem::Start() {
    // SpawnPointDetector() dereferences this pointer, so it has to be set before the base class
    // starts and may ask for it.
    spawnPointDetector_ = std::make_unique<TopCellSpawnPointDetector>(gameBoard_);
    gravitySystem_ = gameBoard_.GetSystem<IGravitySystem>();
    BaseSpawnerSystem::Start();
}

// Cells that gravity can't use at all, such as those full of water, may stay empty for good.
bool TopSpawnerSystem::IsBusy() const {
    // Only an empty cell that is blocked now, but that gravity can use in principle, is worth
    // waiting for. Otherwise the board might never become stable.
    const auto isBlockedForAWhile = [this](const Cell* cell) {
        return !cell->HasPieceInMainLayer() && gravitySystem_->IsCellGravityBlocked(cell) &&
               gravitySystem_->GravityCellsFilter().CanCellBeUsedForGravity(cell);
    };
    return !SpawningDisabled() &&
           std::ranges::any_of(SpawnPoints().IterateSpawnPoints(), isBlockedForAWhile);
}

bool TopSpawnerSystem::ShouldTryToSpawnAt(const Cell& cell) const {
    return !cell.HasPieceInMainLayer() && !gravitySystem_->IsCellGravityBlocked(&cell) &&
           !gravitySystem_->IsCellOccupiedByFall(&cell);
}

void TopSpawnerSystem::OnPieceSpawned(Piece& piece) { piece.States().AddState<TopSpawnState>(); }
