// Counts what happens in one attempt. The attempt reports what was added, and the inventory what
// was used.
#pragma once
#include "ILevelMetricsReader.h"
#include "foundation/events/event.h"

#include <memory>

class PreAttemptData;
struct IBoosterModel;
struct IGameboardFacade;
struct IInventoryService;
struct ItemChangeInfo;

class LevelMetrics : public ILevelMetricsReader {
public:
    LevelMetrics(IGameboardFacade& gameboardFacade, IInventoryService& inventory,
                 IBoosterModel& boosters);
    ~LevelMetrics() override;

    void AddPreAttemptData(const PreAttemptData& preAttemptData);  // replaces earlier data
    void OnContinueUsed(int movesAdded);
    void AddedContinueMovesFromAds(int addedMoves);

    int TotalGoalPieces() const override { return totalGoalPieces_; }
    int TotalGoalPiecesLeft() const override;
    int GoalPiecesCollected() const override { return totalGoalPieces_ - TotalGoalPiecesLeft(); }
    int Continues() const override { return continues_; }
    int ContinuesFromAds() const override { return continuesFromAds_; }
    int MovesAddedByContinue() const override { return movesAddedByContinue_; }
    int MovesAddedFromWatchingAds() const override { return movesAddedFromWatchingAds_; }
    int AdBoostersAdded() const override { return adBoostersAdded_; }
    int PreGameBoostersUsed() const override { return preGameBoostersUsed_; }
    int IngameBoostersUsed() const override { return ingameBoostersUsed_; }
    int Seed() const override;
    std::vector<const IGoalData*> InitialGoals() const override;
    std::vector<IGoalData*> GetGoalsLeft() const override;

private:
    void CheckForBoosterUsage(const ItemChangeInfo& info);

    IGameboardFacade& gameboard_;
    IBoosterModel& boosters_;
    std::vector<std::unique_ptr<IGoalData>> initialGoals_;
    int totalGoalPieces_ = 0;
    int continues_ = 0, continuesFromAds_ = 0;
    int movesAddedByContinue_ = 0, movesAddedFromWatchingAds_ = 0;
    int adBoostersAdded_ = 0, preGameBoostersUsed_ = 0, ingameBoostersUsed_ = 0;
    Connection inventoryChanged_;
};
