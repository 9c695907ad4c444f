// Keeps the areas of a level closed until their goals are reached. Does nothing on boards without
// areas.
#pragma once
#include "UnlockableArea.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Cells.h"
#include "board/spawning/IUnlockableAreas.h"
#include "board/systems/ISystem.h"

#include <deque>

class IGameBoard;

class UnlockableAreasSystem final : public ISystem,
                                    public ITickableSystem,
                                    public ILevelDataLoadingSystem,
                                    public IWorkingSystem,
                                    public IHashedSystem,
                                    public IDisabledCellPredicate,
                                    public IGravityCellsFilter,
                                    public IGoalClassifier,
                                    public IExternalGoalObserver,
                                    public IUnlockableAreas {
public:
    UnlockableAreasSystem(IGameBoard& gameBoard, IGravitySystem& gravitySystem,
                          IGoalsTracker& goalsTracker);

    void LoadLevelData(const LevelData& levelData) override;
    void SetAreas(const UnlockableAreasData* unlockableAreasData);
    void Start() override;
    void Tick() override;
    bool IsBusy() const override;  // true while an area opens
    void Members(MemberList& m) override;

    // The areas that aren't open yet, in the level's order. The objects exist as long as the board,
    // because views use them.
    const std::vector<UnlockableArea*>& IterateAreas() const { return areas_; }

    bool IsCellDisabled(const Cell* cell) const override {
        return cell && IsLocationDisabled(cell->coord);
    }
    bool IsLocationDisabled(Coord at) const override;
    bool CanCellBeUsedForGravity(const Cell* cell) const override {
        return !IsLocationDisabled(cell->coord);
    }

    bool IsGoalPiece(const Piece& piece) const override;  // true if an area still needs such pieces
    void PieceHitForGoal(Piece& piece) override;

private:
    IGameBoard& gameBoard_;
    IGravitySystem& gravitySystem_;
    IGoalsTracker& goalsTracker_;
    std::deque<UnlockableArea> all_;
    std::vector<UnlockableArea*> areas_;
};
