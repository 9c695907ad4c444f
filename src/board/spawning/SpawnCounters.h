// How many pieces each spawner of a level has made, and how many since the last move.
#pragma once
#include "foundation/events/event.h"

#include <vector>

class BoardInput;
struct IGoalsTracker;
struct Spawner;

class SpawnCounters {
public:
    SpawnCounters(BoardInput& input, IGoalsTracker& goalsTracker);
    SpawnCounters(const SpawnCounters&) = delete;

    void OnSpawnedPiece(const Spawner& spawner);
    int GetSpawnCount(const Spawner& spawner) const { return Get(spawner).total; }
    int GetSpawnCountThisTurn(const Spawner& spawner) const { return Get(spawner).thisTurn; }

    int PiecesSpawnedThisTurn() const { return piecesSpawnedThisTurn_; }
    int TotalSpawnedSinceCompletingGoals() const { return totalSpawnedSinceCompletingGoals_; }

private:
    struct Count {
        const Spawner* spawner;  // not a copy: spawners are compared by address
        int total = 0, thisTurn = 0;
    };

    Count Get(const Spawner& spawner) const;
    void BeginTurn();

    IGoalsTracker& goalsTracker_;
    std::vector<Count> counts_;
    int piecesSpawnedThisTurn_ = 0;
    int totalSpawnedSinceCompletingGoals_ = 0;
    Connection madeMove_;
};
