// Quenby's mail run: a few days in which won levels lead from street to street, with a present at
// the end of each. Here is what its views and other modules may know of it.
//
// A street is a "tier". A "stage" counts the won levels along all of them.
#pragma once
#include "economy/grants/RewardsOfTiers.h"
#include "foundation/events/event.h"

#include <string>
#include <vector>

struct ActivatedFeatureInstanceData;
struct LevelRushTier;

struct ILevelRushActivator {
    virtual ~ILevelRushActivator() = default;
    Event<> FeatureWillActivate;
    Event<ActivatedFeatureInstanceData&> FeatureActivated;
    Event<ActivatedFeatureInstanceData&> FeatureDeactivated;  // however it has ended

    virtual std::string FeatureInstanceId() const = 0;  // empty: none is active
    virtual bool IsActive() const = 0;
    virtual int GetSecondsLeft() const = 0;  // 0 when none is active
    bool HasExpired() const { return GetSecondsLeft() < 1; }
    virtual bool IsScheduled() const = 0;  // one could begin, but for the player's level
    virtual bool ShouldActivate() const = 0;
    virtual bool TryActivate() = 0;
    // Its time is over, or the feature was switched off. What is unclaimed has to be paid before.
    virtual bool ShouldDeactivate() const = 0;
    virtual bool TryDeactivate() = 0;
};

// All of it is 0 while no run is active: a merge may end it at any moment.
struct ILevelRushProgression {
    virtual ~ILevelRushProgression() = default;
    virtual int AttemptsRemaining() const = 0;  // the lost level that takes the last one costs all
    virtual int AttemptsAllowed() const = 0;
    virtual int CurrentTierIndex() const = 0;  // behind the last one when all are done
    virtual int SuccessThisTier() const = 0;
    virtual int SuccessesRequiredThisTier() const = 0;  // 0 when all are done
    virtual int CurrentStage() const = 0;
};

struct ILevelRushProgressionEvents {
    virtual ~ILevelRushProgressionEvents() = default;
    Event<> FeatureProgressed;    // at the very start, too
    Event<int> FeatureRegressed;  // tells the stage from which the player was pulled back
};

// LevelRushRewardFlows takes and gives them.
struct ILevelRushRewards : RewardsOfTiers {
    Event<int> TierClaimed;
};

struct ILevelRushTiers {
    virtual ~ILevelRushTiers() = default;
    virtual std::vector<LevelRushTier> Tiers() const = 0;  // none while no run is active
};

// What the run hears of levels. LevelCompleted comes first, while all is as it was before.
struct ILevelRushClientLevelResult {
    virtual ~ILevelRushClientLevelResult() = default;
    Event<> LevelCompleted, LevelSucceeded, LevelFailed;

    void InvokeLevelSucceeded() const { LevelSucceeded.Raise(); }
    void InvokeLevelFailed() const { LevelFailed.Raise(); }
};

// Without its art no run begins.
struct ILevelRushClientAssets {
    virtual ~ILevelRushClientAssets() = default;
    virtual bool AreAssetsAvailable() const = 0;
};

struct ILevelRushPreviewQuery {
    virtual ~ILevelRushPreviewQuery() = default;
    virtual bool CanShowPreview() const = 0;  // it will open soon
};
