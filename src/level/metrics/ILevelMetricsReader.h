// The counters of one attempt. Part of the session's data.
#pragma once
#include <vector>

struct IGoalData;

struct ILevelMetricsReader {
    virtual ~ILevelMetricsReader() = default;
    virtual int TotalGoalPieces() const = 0;
    virtual int TotalGoalPiecesLeft() const = 0;
    virtual int GoalPiecesCollected() const = 0;
    virtual int Continues() const = 0;         // those paid for with coins
    virtual int ContinuesFromAds() const = 0;  // all others, even those bought for money
    virtual int MovesAddedByContinue() const = 0;
    virtual int MovesAddedFromWatchingAds() const = 0;
    virtual int AdBoostersAdded() const = 0;
    virtual int PreGameBoostersUsed() const = 0;
    virtual int IngameBoostersUsed() const = 0;
    virtual int Seed() const = 0;
    virtual std::vector<const IGoalData*> InitialGoals() const = 0;  // as they were at the start
    virtual std::vector<IGoalData*> GetGoalsLeft() const = 0;
};
