// Simulates the water, beads, foam or jam on a board. Everything that affects the game is in a
// physics world of its own, which takes one step in each tick. Does nothing on boards without
// physics.
#pragma once
#include "PhysicsCells.h"
#include "ReplayableInput.h"
#include "WaterSimulation.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Pieces.h"
#include "board/regions/IRegionProgressionLogic.h"
#include "board/systems/IGameBoard.h"

struct PhysicsLevelFeatureData;
struct PhysicsThemeSetup;
class BoardExplosionHandler;
class ClearedCellsByWater;
class WaterRegionsControl;

class PhysicsSystem final : public ISystem,
                            public ITickableSystem,
                            public IDestructorSystem,
                            public ILevelDataLoadingSystem,
                            public IWorkingSystem,
                            public IHashedSystem,
                            public IRegionProgressionLogic,
                            public IGravityCellsFilter {
public:
    explicit PhysicsSystem(IGameBoard& gameBoard);
    ~PhysicsSystem() override;

    void LoadLevelData(const LevelData& levelData) override;
    void Start() override;
    void Tick() override;
    void OnDestroy() override;
    bool IsBusy() const override;
    void Members(MemberList& m) override;

    // A region can be left when its share of the water is collected, or if there is no water in it.
    bool CanAdvanceRegion(const LevelRegion& currentRegion) const override;
    // Pieces can't fall into water before it has given way.
    bool CanCellBeUsedForGravity(const Cell* cell) const override;

    // Raised after each step of the physics, and once when the board starts.
    Event<> OnSimulate;

    struct WaterStats {
        int current = 0, maxPossible = 1, collected = 0;
    };
    WaterStats CalculateWaterStats() const;

    // Keeps the taps closed while a view unveils the board.
    ReplayableInput<bool> waterSpawningPaused;
    bool PauseSpawning() const { return waterSpawningPaused.Get(); }

    bool IsActive() const { return isActive_; }
    IGameBoard& GameBoard() const { return gameBoard_; }

    // Except for PhysicsLevelSettings, these only exist on boards with physics.
    physics::World& World() const { return *world_; }
    ::PhysicsCells* PhysicsCells() const { return physicsCells_.get(); }
    ::WaterSimulation* WaterSimulation() const { return waterSimulation_.get(); }
    ::WaterRegionsControl* WaterRegionsControl() const { return waterRegionsControl_.get(); }
    const PhysicsLevelFeatureData& PhysicsLevelSettings() const { return *levelSettings_; }
    const ::PhysicsThemeSetup& PhysicsThemeSetup() const { return *themeSetup_; }

    // True if the cell is neither in a locked area nor in a later region.
    bool IsOpenAtStart(const Cell& cell) const;

private:
    void OnBoardLoaded();
    bool BoardHasPhysicsPiece() const;

    IGameBoard& gameBoard_;
    const LevelRegion* firstRegion_ = nullptr;
    const PhysicsLevelFeatureData* levelSettings_;
    const ::PhysicsThemeSetup* themeSetup_ = nullptr;
    bool isActive_ = false;
    std::unique_ptr<physics::World> world_;
    std::unique_ptr<::PhysicsCells> physicsCells_;
    std::unique_ptr<::WaterSimulation> waterSimulation_;
    std::unique_ptr<BoardExplosionHandler> explosionHandler_;
    std::unique_ptr<ClearedCellsByWater> clearedCells_;
    std::unique_ptr<::WaterRegionsControl> waterRegionsControl_;
    Connection loaded_, enabledCellsChanged_;
};
