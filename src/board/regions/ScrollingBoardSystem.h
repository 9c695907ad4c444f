// Moves the pieces of a board on by one cell at a time, while new ones come in from a hidden row
// behind them. When they get too close to the far edge, it stops, and the player has a moment to
// save the game.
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
    bool IsBusy() const override { return hasScrolled_; }
    std::unique_ptr<ILevelAttempt> MakeAttempt() override;

    // ---------------------------------------------------------------- on and off
    // Off while the board is paused, except in a replay: there, only the recorded switch counts.
    bool ScrollingEnabled() const { return recordedSwitch_.value_or(isSwitchedOn_ && !isPaused_); }
    void SetScrollingEnabled(bool enabled) { isSwitchedOn_ = enabled; }
    void SetRecordedSwitch(bool enabled) { recordedSwitch_ = enabled; }

    bool ScrollingBlocked() const { return scrollingBlocked_; }  // too close to the far edge
    float ScrollingSpeed() const { return scrollingSpeed_; }     // cells per second

    // ---------------------------------------------------------------- progress
    // The row or column of a cell, counted towards the far edge.
    int GetScrollHeight(Coord at) const;
    int HighestPieceHeight() const { return highestPieceHeight_; }
    float GetNormalizedDistanceFromFailZone() const;  // 1 on an empty board, 0 at the far edge

    bool CanWinByClearing() const { return featureData_->winByClearing; }
    bool HasClearedEnoughToWin() const;
    bool IsGoalComplete() const override { return HasClearedEnoughToWin(); }

    // ---------------------------------------------------------------- for views
    ScrollingDirection Direction() const { return featureData_->direction; }
    Coord OriginalBoardSize() const { return originalBoardSize_; }  // as in the level file
    Vector2 VisualOffset() const { return Vector2(scrollDirection_) * scrollTimer_; }  // in cells
    Coord ScrolledDistance() const { return scrollDirection_ * steps_; }  // so far, in cells
    Vector2 ScrollAreaCentre() const override;                            // of the visible part
    const ScrollingBoardGoalArea& WinZone() const { return winZone_; }
    const ScrollingBoardGoalArea& FailZone() const { return failZone_; }
    bool IsLocationVisible(Coord at) const;
    bool IsCellVisible(const Cell& cell) const override { return IsLocationVisible(cell.coord); }

private:
    void AddHiddenRow();
    void SortCells();
    void SetupZones();
    void Scroll();
    void ScrollOneCell();
    bool UpdateState();
    void MovePieces();
    void MovePiece(Piece& piece) const;
    bool HasRoomAt(const Piece& piece, Coord at) const;
    void TriggerSpawn();
    void ReleaseSpawnedPieces();

    IGameBoard& gameBoard_;
    Cells& cells_;
    const ScrollingLevelFeatureData* featureData_ = nullptr;  // set by LoadLevelData
    ScrollingBoardSpawnSystem* spawnSystem_ = nullptr;        // set by Start
    Coord scrollDirection_ = Coord::Up;
    Coord originalBoardSize_;
    std::vector<Cell*> sortedCells_;  // far edge first, so that pieces move into free cells

    bool isSwitchedOn_ = true, isPaused_ = false;
    std::optional<bool> recordedSwitch_;
    float scrollTimer_ = 0;  // progress towards the next step, from 0 to 1
    float scrollingSpeed_ = 0;
    int steps_ = 0;
    bool hasScrolled_ = false;  // in the last tick
    bool scrollingBlocked_ = false, stateDirty_ = false;
    int highestPieceHeight_ = 99;
    std::vector<Piece*> newSpawnedPieces_;
    ScrollingBoardGoalArea winZone_, failZone_;
    std::vector<Connection> connections_;
};
