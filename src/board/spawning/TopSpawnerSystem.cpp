#include "TopSpawnerSystem.h"

#include "TopCellSpawnPointDetector.h"
#include "board/gravity/Gravity.h"
#include "board/gravity/IGravitySystem.h"
#include "board/systems/IGameBoard.h"

void TopSpawnerSystem::Start() {
    spawnPointDetector_ = std::make_unique<TopCellSpawnPointDetector>(gameBoard_);
    gravitySystem_ = gameBoard_.GetSystem<IGravitySystem>();
    BaseSpawnerSystem::Start();
}

bool TopSpawnerSystem::ShouldTryToSpawnAt(const Cell& cell) const {
    return !cell.HasPieceInMainLayer() && !gravitySystem_->IsCellGravityBlocked(&cell) &&
           !gravitySystem_->IsCellOccupiedByFall(&cell);
}

void TopSpawnerSystem::OnPieceSpawned(Piece& piece) { piece.States().AddState<TopSpawnState>(); }
