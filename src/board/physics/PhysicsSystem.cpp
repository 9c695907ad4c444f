#include "PhysicsSystem.h"

#include "BoardExplosionHandler.h"
#include "ClearedCellsByWater.h"
#include "PhysicsPieces.h"
#include "PhysicsPuzzle.h"
#include "PhysicsSettings.h"
#include "WaterRegionsControl.h"
#include "board/level/LevelData.h"
#include "board/level/LevelRegions.h"
#include "board/regions/LevelRegionSystem.h"
#include "board/systems/BoardTime.h"

static const PhysicsLevelFeatureData defaultSettings;

PhysicsSystem::PhysicsSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard),
      levelSettings_(&defaultSettings),
      loaded_(gameBoard.OnBoardLoaded.Connect([this](IGameBoard&) { OnBoardLoaded(); })) {}

PhysicsSystem::~PhysicsSystem() = default;

// ---------------------------------------------------------------- loading
void PhysicsSystem::LoadLevelData(const LevelData& levelData) {
    if (const auto* const settings = levelData.GetData<PhysicsLevelFeatureData>())
        levelSettings_ = settings;
    const auto* const regions = levelData.GetData<LevelRegions>();
    if (regions && !regions->regions.empty()) firstRegion_ = &regions->regions.front();
}

// Checks the first region itself, because regions only close cells once the board starts.
bool PhysicsSystem::IsOpenAtStart(const Cell& cell) const {
    return !cell.IsDisabled() && (!firstRegion_ || firstRegion_->Contains(cell.coord));
}

// Puzzles count wherever they are: without physics, nobody could solve them and leave their region.
// WaterErrors.cpp applies the same rules to level files. If they differ, the game may accept levels
// whose water never flows.
bool PhysicsSystem::BoardHasPhysicsPiece() const {
    for (const Piece& piece : gameBoard_.Pieces().IteratePieces(CellsFilter::AllCells)) {
        const PieceDefinition& kind = piece.Definition();
        if (piece.Cell() && kind.FindComponentImplementing<IPhysicsComponent>() &&
            (kind.HasComponent<PhysicsPuzzle>() || IsOpenAtStart(*piece.Cell())))
            return true;
    }
    return false;
}

void PhysicsSystem::OnBoardLoaded() {
    if (!BoardHasPhysicsPiece()) return;
    themeSetup_ =
        &gameBoard_.Setup().GetRequired<PhysicsSettings>().GetThemeData(levelSettings_->theme);
    isActive_ = true;
    if (auto* const gravity = gameBoard_.GetSystem<IGravitySystem>())
        gravity->RegisterGravityCellsFilter(*this);
    world_ = std::make_unique<physics::World>();
    // Walls are thicker than the distance that a drop moves in a tick.
    world_->DisableContinuousCollision();
    physicsCells_ = std::make_unique<::PhysicsCells>(*world_, gameBoard_.Cells(), *themeSetup_);
    physicsCells_->RebuildCells();
    enabledCellsChanged_ =
        gameBoard_.Cells().EnabledCellsChanged.Connect([this] { physicsCells_->RebuildCells(); });
    waterSimulation_ = std::make_unique<::WaterSimulation>(*this);
    clearedCells_ = std::make_unique<ClearedCellsByWater>(*this);
    waterSimulation_->Build();
    explosionHandler_ = std::make_unique<BoardExplosionHandler>(*this);
    waterRegionsControl_ = std::make_unique<::WaterRegionsControl>(*this);
    if (auto* const regions = gameBoard_.GetSystem<LevelRegionSystem>())
        regions->RegisterProgressionLogic(*this);
}

void PhysicsSystem::Start() {
    if (isActive_) OnSimulate.Raise();
}

// ---------------------------------------------------------------- ticks
void PhysicsSystem::Tick() {
    if (!isActive_) return;
    physicsCells_->Update();
    waterSimulation_->Update();
    waterRegionsControl_->Update();
    // Taps, pipes and the times in PhysicsThemeSetup count the board's seconds, so a slower world
    // needs other values there.
    world_->Step(BoardTime::DeltaTime());
    OnSimulate.Raise();
}

void PhysicsSystem::OnDestroy() {
    isActive_ = false;
    loaded_ = {};
    enabledCellsChanged_ = {};
}

bool PhysicsSystem::IsBusy() const { return isActive_ && waterSimulation_->IsBusy(); }

void PhysicsSystem::Members(MemberList& m) {
    std::string water = isActive_ ? waterSimulation_->Digest() : "";
    m("water", water);
}

auto PhysicsSystem::CalculateWaterStats() const -> WaterStats {
    if (!waterSimulation_) return {};
    return {waterSimulation_->CurrentWaterCount(), waterSimulation_->MaxPossibleWaterCount(),
            waterSimulation_->CollectedWater()};
}

// ---------------------------------------------------------------- gravity and regions
// Also checks the cells above, up to the next piece.
bool PhysicsSystem::CanCellBeUsedForGravity(const Cell* cell) const {
    if (!isActive_ || !themeSetup_->waterBlocksPieceGravity) return true;
    if (cell->HasComponentInAnyLayer<Water>()) return false;
    for (; cell && !cell->HasPieceInMainLayer();
         cell = cell->GetNeighbor(Coord::Up, CellsFilter::OnlyEnabledCells))
        if (waterSimulation_->Grid().HasEnoughWaterToBlockPieces(cell->coord) ||
            cell->HasComponentInAnyLayer<Water>())
            return false;
    return true;
}

bool PhysicsSystem::CanAdvanceRegion(const LevelRegion& currentRegion) const {
    if (!waterRegionsControl_) return true;
    int water = 0;
    for (int x = currentRegion.left; x <= currentRegion.right; ++x)
        for (int y = currentRegion.bottom; y <= currentRegion.top; ++y)
            water += waterSimulation_->Grid().WaterCount({x, y});
    return water <= 0 || waterRegionsControl_->CurrentRegionGoalComplete();
}
