// Opens the regions of a board one after another: only the cells of the active region are open. The
// next one opens when the board is stable, nothing on it is held, no piece that a goal needs keeps
// the active region open (see IPieceRegionLogic), and all progression logics agree.
#pragma once
#include "IRegionProgressionLogic.h"
#include "board/elements/ILevelRegionSystem.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/PerCell.h"
#include "board/systems/ISystem.h"

#include <span>

class IGameBoard;
struct IBoardStability;
struct IGoalsTracker;

// Does nothing on boards without regions.
class LevelRegionSystem final : public ISystem,
                                public ITickableSystem,
                                public ILevelDataLoadingSystem,
                                public IWorkingSystem,
                                public IDisabledCellPredicate,
                                public IGravityCellsFilter,
                                public ILevelRegionSystem {
public:
    LevelRegionSystem(IGameBoard& gameBoard, IGravitySystem& gravitySystem);

    void LoadLevelData(const LevelData& levelData) override;
    void Start() override;
    void Tick() override;
    bool IsBusy() const override { return hasOpenedRegion_; }

    Event<const LevelRegion&> RegionCompleted;  // not raised for the last one, which ends the level
    Event<const LevelRegion&> ActiveRegionChanged;  // raised just before EnabledCellsChanged

    void RegisterProgressionLogic(const IRegionProgressionLogic& logic) {
        progressionLogics_.push_back(&logic);
    }

    int NumRegions() const override { return int(IterateRegions().size()); }
    int CurrentRegionIndex() const override { return currentRegion_; }
    const LevelRegion* ActiveRegion() const override;
    const LevelRegion* LastRegion() const override;
    std::span<const LevelRegion> IterateRegions() const;  // in the order in which they open
    Vector2 GetLargestRegionBounds() const;
    bool IsInActiveRegion(Coord at) const;

    bool IsCellDisabled(const Cell* cell) const override;
    bool IsLocationDisabled(Coord at) const override { return !IsInActiveRegion(at); }
    bool CanCellBeUsedForGravity(const Cell* cell) const override;

private:
    bool IsActiveRegionComplete() const;
    bool BlocksAdvance(const Cell& cell) const;
    void Advance();
    void RemoveFallBlockers(const LevelRegion& region);
    void Open(int region);
    void FindGravityCells();

    IGameBoard& gameBoard_;
    IGravitySystem& gravitySystem_;
    const LevelRegions* levelRegions_ = nullptr;  // null if the level has none
    int currentRegion_ = -1;                      // until the first one opens
    bool hasOpenedRegion_ = false;                // in this tick
    PerCell<bool> gravityEnabledCells_;
    std::vector<const IRegionProgressionLogic*> progressionLogics_;

    // Set in Start.
    const IGoalsTracker* goalsTracker_ = nullptr;
    const IBoardStability* stability_ = nullptr;
};
