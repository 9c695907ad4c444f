// Moves the pieces of a board on, cell by cell, while new ones come in behind them from a hidden
// row. It stops when they get too near to the far edge: then the player has a moment to help.
#pragma once
#include "ScrollingBoardGoalArea.h"
#include "board/elements/IScrollingBoardSystem.h"
#include "board/goals/IGoalsTracker.h"
#include "board/goals/ILevelAttempt.h"
#include "board/level/ScrollingLevelFeatureData.h"
#include "board/model/Cell.h"
#include "board/model/Coord.h"
#include "board/systems/ISystem.h"

#include <optional>

class Cells;
class IGameBoard;
class ScrollingBoardSpawnSystem;

class ScrollingBoardSystem final : public ISystem,
                                   public ITickableSystem,
                                   public ILevelDataLoadingSystem,
                                   public IHashedSystem,
                                   public IWorkingSystem,
                                   public IExternalGoalTracker,
                                   public IVisibleCellsFilter,
                                   public IScrollingBoardSystem,
                                   public ILevelAttemptMaker {
public:
    explicit ScrollingBoardSystem(IGameBoard& gameBoard);

    void LoadLevelData(const LevelData& levelData) override;
    void Start() override;
    void Tick() override;
    void Members(MemberList& m) override;
    bool IsAtWork() const override { return hasMovedOn_; }
    std::unique_ptr<ILevelAttempt> MakeAttempt() override;

    // ---------------------------------------------------------------- whether it goes on
    // Off while the board is paused, whatever the attempt says. A replay knows it better than both.
    bool ScrollingEnabled() const { return recordedSwitch_.value_or(isSwitchedOn_ && !isPaused_); }
    void SetScrollingEnabled(bool enabled) { isSwitchedOn_ = enabled; }
    void SetRecordedSwitch(bool enabled) { recordedSwitch_ = enabled; }

    bool ScrollingBlocked() const {
        return scrollingBlocked_;
    }  // something is too near to the edge
    float ScrollingSpeed() const { return scrollingSpeed_; }  // cells per second

    // ---------------------------------------------------------------- how far it has come
    // The height of a cell grows towards the far edge.
    int GetScrollHeight(Coord at) const;
    int HighestPieceHeight() const { return highestPieceHeight_; }
    float GetNormalizedDistanceFromFailZone() const;  // from 1, on an empty board, to 0

    bool CanWinByClearing() const { return featureData_->winByClearing; }
    bool HasClearedEnoughToWin() const;
    bool IsGoalComplete() const override { return HasClearedEnoughToWin(); }

    // ---------------------------------------------------------------- for views
    ScrollingDirection Direction() const { return featureData_->direction; }
    Coord OriginalBoardSize() const { return originalBoardSize_; }  // without the hidden row
    Vector2 VisualOffset() const { return Vector2(scrollDirection_) * scrollTimer_; }  // in cells
    Coord CellsPassed() const { return scrollDirection_ * steps_; }  // by each piece that moves
    Vector2 ScrollAreaCentre() const override;                       // of what can be seen
    const ScrollingBoardGoalArea& WinZone() const { return winZone_; }
    const ScrollingBoardGoalArea& FailZone() const { return failZone_; }
    bool IsLocationVisible(Coord at) const;
    bool IsCellVisible(const Cell& cell) const override { return IsLocationVisible(cell.coord); }

private:
    void AddHiddenRow();
    void SortCells();
    void SetupZones();
    void Scroll();
    void MakeStep();
    bool UpdateState();
    void MovePieces();
    void MoveOn(Piece& piece) const;
    bool HasRoomAt(const Piece& piece, Coord at) const;
    void TriggerSpawn();
    void ReleaseSpawnedPieces();

    IGameBoard& gameBoard_;
    Cells& cells_;
    const ScrollingLevelFeatureData* featureData_ = nullptr;  // from loading on
    ScrollingBoardSpawnSystem* spawnSystem_ = nullptr;        // from the start on
    Coord scrollDirection_ = Coord::Up;
    Coord originalBoardSize_;
    std::vector<Cell*> sortedCells_;  // the far edge first: pieces move into cells just left

    bool isSwitchedOn_ = true, isPaused_ = false;
    std::optional<bool> recordedSwitch_;
    float scrollTimer_ = 0;  // the part of the next step, from 0 to 1
    float scrollingSpeed_ = 0;
    int steps_ = 0;
    bool hasMovedOn_ = false;  // in its last tick
    bool scrollingBlocked_ = false, stateDirty_ = false;
    int highestPieceHeight_ = 99;
    std::vector<Piece*> newSpawnedPieces_;
    ScrollingBoardGoalArea winZone_, failZone_;
    std::vector<Connection> connections_;
};
