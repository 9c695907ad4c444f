#include "TripleMatchGameBoard.h"

#include <algorithm>

namespace heap {
int TripleMatchPhysics::StepsFor(float seconds) {
    float speed = 1;
    if (acceleratedPhysicsTimeLeft_ > 0) {
        acceleratedPhysicsTimeLeft_ = std::max(acceleratedPhysicsTimeLeft_ - seconds, 0.0f);
        speed += 3 * acceleratedPhysicsTimeLeft_ / acceleratedPhysicsTime;
    }
    dueSteps_ += speed;
    const int steps = int(dueSteps_);
    dueSteps_ -= float(steps);
    return steps;
}

TripleMatchGameBoard::TripleMatchGameBoard(const TripleMatchLevel& level, int seed)
    : level_(level),
      random_(seed),
      goals_(level_),
      area_(level_, goals_, random_),
      timeLeft_(float(level_.seconds)) {}

void TripleMatchGameBoard::Step() {
    if (TripleMatchPiece* const taken = taps_.Step(!Paused && !IsDecided())) CollectPiece(*taken);
    collection_.Step();
    collection_.StepPieces(stepSeconds);
    if (!Paused)
        for (int steps = physics_.StepsFor(stepSeconds); steps > 0; --steps)
            area_.Step(stepSeconds);
    area_.StepPieces(stepSeconds);
    StepTimer();
}

void TripleMatchGameBoard::CollectPiece(TripleMatchPiece& piece) {
    if (!collection_.TryAddPiece(area_.FindPointerTo(piece))) return piece.Hop();
    area_.RemoveTaken();
    taps_.RemovePiece(piece);
    goals_.OnPieceCollected(piece.ID());
}

void TripleMatchGameBoard::StepTimer() {
    if (Paused || PauseTimer || InfiniteTime() || IsDecided()) return;
    timeLeft_ = std::max(timeLeft_ - stepSeconds, 0.0f);
}

bool TripleMatchGameBoard::IsDecided() const {
    const bool isFull = collection_.IsFull() && !collection_.IsAnimating();
    return goals_.AllGoalsComplete() || isGivenUp_ || (!InfiniteTime() && timeLeft_ <= 0) || isFull;
}

// If the level is decided for several reasons, complete goals come first, then the clock, then a
// full shelf.
GameState TripleMatchGameBoard::GetState() const {
    if (!IsDecided() || collection_.IsAnimating()) return GameState::Playing;
    if (goals_.AllGoalsComplete()) return GameState::GoalsComplete;
    if (!InfiniteTime() && timeLeft_ <= 0) return GameState::OutOfTime;
    return GameState::OutOfCollectionSlots;
}

void TripleMatchGameBoard::DebugLose() {
    timeLeft_ = 0;
    isGivenUp_ = true;
}
}  // namespace heap
