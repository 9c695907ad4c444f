// One try at a heap, by its rules alone: no window, and no time but its own steps. With the same
// seed the same taps in the same steps end the same way.
#pragma once
#include "CollectionArea.h"
#include "PieceTapDetector.h"
#include "PlayArea.h"
#include "foundation/random/random.h"

namespace heap {
NAMED_ENUM(GameState, Playing, OutOfCollectionSlots, OutOfTime, GoalsComplete)

// Things settle faster at first: so many more steps, each as long as always.
class TripleMatchPhysics {
public:
    static constexpr float acceleratedPhysicsTime = 2;
    int StepsFor(float seconds);

private:
    float acceleratedPhysicsTimeLeft_ = acceleratedPhysicsTime, due_ = 0;
};

class TripleMatchGameBoard {
public:
    static constexpr float stepSeconds = 0.02f;

    TripleMatchGameBoard(const TripleMatchLevel& level, int seed);

    // Taps, then the shelf, then the things: in another order a full shelf would look like a lost
    // one for a moment.
    void Step();

    // A decided end takes the taps away at once, and is told when the shelf is still.
    GameState GetState() const;
    bool IsDecided() const;

    const TripleMatchLevel& Level() const { return level_; }
    float TimeLeft() const { return timeLeft_; }
    bool InfiniteTime() const { return level_.seconds < 1; }

    bool Paused = false;      // the heap freezes, and the clock
    bool PauseTimer = false;  // the lesson's

    void DebugWin() { goals_.CompleteAll(); }
    void DebugLose();  // also where there is no clock

    const GoalsTracker& Goals() const { return goals_; }
    PieceTapDetector& TapDetector() { return taps_; }
    CollectionArea& Collection() { return collection_; }
    const CollectionArea& Collection() const { return collection_; }
    const PlayArea::Pieces& AllPieces() const { return area_.AllPieces(); }

private:
    void Take(TripleMatchPiece& piece);
    void StepTimer();

    const TripleMatchLevel level_;
    SeededRandom random_;
    GoalsTracker goals_;
    PlayArea area_;
    PieceTapDetector taps_{area_.World()};
    CollectionArea collection_;  // its pieces use the shapes of the area
    TripleMatchPhysics physics_;
    float timeLeft_;
    bool isGivenUp_ = false;
};
}  // namespace heap
