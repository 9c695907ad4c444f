// Keeps the areas of a level closed until their goals are reached. Stays out of everything on
// boards without any.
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
    bool IsAtWork() const override;  // while one opens
    void Members(MemberList& m) override;

    // Those that aren't open yet, in the level's order. They outlive that: views follow them.
    const std::vector<UnlockableArea*>& IterateAreas() const { return areas_; }

    bool IsCellDisabled(const Cell* cell) const override {
        return cell && IsLocationDisabled(cell->coord);
    }
    bool IsLocationDisabled(Coord at) const override;
    bool CanCellBeUsedForGravity(const Cell* cell) const override {
        return !IsLocationDisabled(cell->coord);
    }

    bool IsGoalPiece(const Piece& piece) const override;  // an area still needs such pieces
    void PieceHitForGoal(Piece& piece) override;

private:
    IGameBoard& gameBoard_;
    IGravitySystem& gravitySystem_;
    IGoalsTracker& goalsTracker_;
    std::deque<UnlockableArea> all_;
    std::vector<UnlockableArea*> areas_;
};
