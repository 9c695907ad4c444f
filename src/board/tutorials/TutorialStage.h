// What the steps of a tutorial act on, and what they wait for.
#pragma once
#include "board/game/ITutorialRunner.h"
#include "board/matching/IBoardInput.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <vector>

struct IGoalsTracker;

// One for each tutorial. It closes the board as a system of its own: nobody else opens it by that,
// and the board is free again when the tutorial goes.
class TutorialStage final : public IInputBlockingSystem {
public:
    TutorialStage(IGameBoard& board, ITutorialVisuals& visuals);
    ~TutorialStage() override;
    TutorialStage(const TutorialStage&) = delete;

    void CloseInput() { isClosed_ = true; }
    void OpenInput() { isClosed_ = false; }
    void Restrict(std::vector<Coord> cells);  // the player may touch no others; none lift it

    // However the present routine ends, nothing of this holds the player back any more.
    On FreeInputAtExit();

    // Out of moves, or all goals are reached. The end comes after the tutorial, which mustn't wait
    // for a move then.
    bool IsLevelOver() const;

    // Ends in the first tick in which done() is true, and but for touches also with the level.
    Routine WaitForPlayer(TutorialDeed deed, std::function<bool()> done);

    // A touch of the screen from now on, also if frames come faster or slower than ticks. Those on
    // something that lies above the board don't count.
    Routine WaitForTouch();

    TutorialDeed AwaitedDeed() const { return awaited_; }

    IGameBoard& board;
    ITutorialVisuals& visuals;

private:
    bool IsBlockingInput() const override { return isClosed_; }
    bool IsCoveredByOthers();

    IGoalsTracker& goals_;
    bool isClosed_ = true;
    TutorialDeed awaited_ = TutorialDeed::None;
    Connection blocksInput_;
};
