// Counts points, and finds the stage that they reach.
#pragma once
#include "ISeasonPassFeature.h"
#include "ISeasonPassStages.h"
#include "economy/grants/GameItemId.h"

// Points and passes are granted as items, wherever they come from.
struct SeasonPassItemsFactory {
    static constexpr auto domain = "SeasonPass2", SEASON_PASS_POINTS = "Points",
                          UNLOCK_TIER = "UnlockTier",  // the amount is the row
        REACH_STAGE = "ReachStage";                    // the amount is the stage; only for support
    static GameItemId CreateSeasonPassPointsItem() { return {domain, SEASON_PASS_POINTS}; }
    static GameItemId CreateUnlockTierItem() { return {domain, UNLOCK_TIER}; }
    static GameItemId CreateStageItem() { return {domain, REACH_STAGE}; }
};

class SeasonPassPointsStorage : public ISeasonPassPointsWriter {
public:
    explicit SeasonPassPointsStorage(const ISeasonPassActiveFeatureRetriever& season)
        : season_(season) {}
    void AddPoints(int points) override;
    int GetPoints() const override;

private:
    const ISeasonPassActiveFeatureRetriever& season_;
};

class SeasonPassStageResolver : public ISeasonPassStageResolver {
public:
    SeasonPassStageResolver(const ISeasonPassPointsReader& points,
                            const ISeasonPassSetupRetriever& setups)
        : points_(points), setups_(setups) {}
    int GetPointsNeededToUnlockStage(int stageNumber) const override;
    std::optional<SeasonPassStageSetup> GetCurrentStageSetup() const override;
    std::optional<SeasonPassStageSetup> GetStageSetup(int stageNumber) const override;
    int GetCurrentStageNumber() const override;

private:
    const ISeasonPassPointsReader& points_;
    const ISeasonPassSetupRetriever& setups_;
};

class SeasonPassStageEvents : public ISeasonPassStageEvents, public ISeasonPassFeatureInitializer {
public:
    SeasonPassStageEvents(ISeasonPassPointsReader& points, const ISeasonPassStageResolver& stages)
        : points_(points), stages_(stages) {}
    void Initialize() override;
    void Teardown() override { pointsAdded_ = {}; }

private:
    void RaiseNewStage();

    ISeasonPassPointsReader& points_;
    const ISeasonPassStageResolver& stages_;
    int currentStageNumber_ = -1;  // the highest one reached so far
    Connection pointsAdded_;
};
