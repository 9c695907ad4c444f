/*
 * Counts spawned pieces for each spawner and for the whole board, and clears the turn counts
 * whenever the input reports a move.
 */
#include "SpawnCounters.h"

#include "board/goals/IGoalsTracker.h"
#include "board/matching/BoardInput.h"

#include <algorithm>

SpawnCounters::SpawnCounters(BoardInput& input, IGoalsTracker& goalsTracker)
    : goalsTracker_(goalsTracker),
      madeMove_(input.MadeMove.Connect([this](const SwapInputInfo&) { BeginTurn(); })) {}

void SpawnCounters::BeginTurn() {
    for (Count& count : counts_) count.thisTurn = 0;
    piecesSpawnedThisTurn_ = 0;
}

void SpawnCounters::OnSpawnedPiece(const Spawner& spawner) {
    auto count = std::ranges::find(counts_, &spawner, &Count::spawner);
    // A spawner gets its entry with its first piece, starting from zero.
    if (count == counts_.end()) count = counts_.insert(count, {&spawner});
    ++count->total;
    ++count->thisTurn;
    ++piecesSpawnedThisTurn_;
    // The goals are checked at each spawn, so earlier pieces aren't added later.
    if (goalsTracker_.CompletedAllGoals()) ++totalSpawnedSinceCompletingGoals_;
}

SpawnCounters::Count SpawnCounters::Get(const Spawner& spawner) const {
    const auto count = std::ranges::find(counts_, &spawner, &Count::spawner);
    return count == counts_.end() ? Count{&spawner} : *count;
}
