// The board and the view that a tutorial's steps act on, and functions that wait for the player.
#pragma once
#include "board/game/ITutorialRunner.h"
#include "board/matching/IBoardInput.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <vector>

struct IGoalsTracker;

// Each tutorial has its own stage. The stage blocks the board's input as a separate system, so
// nothing else can unblock it, and the board is free again when the tutorial is destroyed.
class TutorialStage final : public IInputBlockingSystem {
public:
    TutorialStage(IGameBoard& board, ITutorialVisuals& visuals);
    ~TutorialStage() override;
    TutorialStage(const TutorialStage&) = delete;

    void CloseInput() { isClosed_ = true; }
    void OpenInput() { isClosed_ = false; }
    void RestrictInput(std::vector<Coord> cells);  // to these cells; if empty, allows all

    // Lets the player touch all cells again when the current routine ends, for whatever reason.
    On RestoreInputOnExit();

    // True once the board is stable and there are no moves left or all goals are reached. The level
    // only ends after the tutorial, so the tutorial mustn't wait for another move then.
    bool IsLevelOver() const;

    // Ends in the first tick in which done() is true. Unless it waits for a touch, it also ends
    // when the level is over.
    Routine WaitForPlayer(TutorialAction deed, std::function<bool()> done);

    // Waits for a new touch of the screen, even if there are more or fewer frames than ticks.
    // Touches on something above the board don't count.
    Routine WaitForTouch();

    TutorialAction ExpectedAction() const { return expectedAction_; }

    IGameBoard& board;
    ITutorialVisuals& visuals;

private:
    bool IsBlockingInput() const override { return isClosed_; }
    bool IsBlockedExternally();

    IGoalsTracker& goals_;
    bool isClosed_ = true;
    TutorialAction expectedAction_ = TutorialAction::None;
    Connection blocksInput_;
};
