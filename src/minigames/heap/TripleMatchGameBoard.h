// The rules of one try at a heap. They need no window, and time only passes in their steps. With
// the same seed, the same taps in the same steps lead to the same end.
#pragma once
#include "CollectionArea.h"
#include "PieceTapDetector.h"
#include "PlayArea.h"
#include "foundation/random/random.h"

namespace heap {
// HeapCommands.cpp has a word for each, in this order.
NAMED_ENUM(GameState, Playing, OutOfCollectionSlots, OutOfTime, GoalsComplete)

// Runs more physics steps at first, so that things settle faster. Each step has its usual length.
class TripleMatchPhysics {
public:
    static constexpr float acceleratedPhysicsTime = 2;
    int StepsFor(float seconds);

private:
    float acceleratedPhysicsTimeLeft_ = acceleratedPhysicsTime, dueSteps_ = 0;
};

class TripleMatchGameBoard {
public:
    // Must match FrameClock::fixedStep, because the scene takes one step in each fixed step.
    // Otherwise things and the clock are too fast or too slow.
    static constexpr float stepSeconds = 0.02f;

    TripleMatchGameBoard(const TripleMatchLevel& level, int seed);

    // Handles taps, then the shelf, then the things on the heap, then the clock.
    void Step();

    // Stays Playing until the level is decided and no piece is flying to the shelf or merging.
    GameState GetState() const;
    bool IsDecided() const;

    const TripleMatchLevel& Level() const { return level_; }
    float TimeLeft() const { return timeLeft_; }
    bool InfiniteTime() const { return level_.seconds < 1; }

    bool Paused = false;      // stops the heap and the clock
    bool PauseTimer = false;  // for the tutorial

    void DebugWin() { goals_.CompleteAll(); }
    void DebugLose();  // also works without a clock

    const GoalsTracker& Goals() const { return goals_; }
    PieceTapDetector& TapDetector() { return taps_; }
    CollectionArea& Collection() { return collection_; }
    const CollectionArea& Collection() const { return collection_; }
    const PlayArea::Pieces& AllPieces() const { return area_.AllPieces(); }

private:
    void CollectPiece(TripleMatchPiece& piece);
    void StepTimer();

    const TripleMatchLevel level_;
    SeededRandom random_;
    GoalsTracker goals_;
    PlayArea area_;
    PieceTapDetector taps_{area_.World()};
    CollectionArea collection_;  // after area_, because its pieces use shapes from there
    TripleMatchPhysics physics_;
    float timeLeft_;
    bool isGivenUp_ = false;
};
}  // namespace heap
