// Quenby's mail run (LevelRush): for a few days, winning levels takes the player from street to
// street, with a present at the end of each. These are the interfaces for its views and for other
// modules.
//
// A street is a "tier". The "stage" is the number of levels won on all streets together.
#pragma once
#include "economy/grants/ITierRewards.h"
#include "foundation/events/event.h"

#include <string>
#include <vector>

struct ActivatedFeatureInstanceData;
struct LevelRushTier;

struct ILevelRushActivator {
    virtual ~ILevelRushActivator() = default;
    Event<> FeatureWillActivate;
    Event<ActivatedFeatureInstanceData&> FeatureActivated;
    Event<ActivatedFeatureInstanceData&> FeatureDeactivated;  // not raised if a merge ends the run

    virtual std::string FeatureInstanceId() const = 0;  // empty if no run is active
    virtual bool IsActive() const = 0;
    virtual int GetSecondsLeft() const = 0;  // 0 if no run is active
    bool HasExpired() const { return GetSecondsLeft() < 1; }
    // True if the calendar has a run that can start now, even if the player's level is too low or
    // its art hasn't been downloaded.
    virtual bool IsScheduled() const = 0;
    virtual bool ShouldActivate() const = 0;
    virtual bool TryActivate() = 0;
    // True if the run's time is up or the feature was switched off. Pay all unclaimed presents
    // before you end the run.
    virtual bool ShouldDeactivate() const = 0;
    virtual bool TryDeactivate() = 0;
};

// If no run is active, everything is 0 except AttemptsAllowed. A merge may end the run at any
// moment.
struct ILevelRushProgression {
    virtual ~ILevelRushProgression() = default;
    virtual int AttemptsRemaining() const = 0;  // losing the last one restarts the street
    virtual int AttemptsAllowed() const = 0;
    virtual int CurrentTierIndex() const = 0;  // one past the last tier when all are done
    virtual int SuccessThisTier() const = 0;
    virtual int SuccessesRequiredThisTier() const = 0;  // 0 when all are done
    virtual int CurrentStage() const = 0;
};

struct ILevelRushProgressionEvents {
    virtual ~ILevelRushProgressionEvents() = default;
    Event<> FeatureProgressed;    // also raised when a run starts
    Event<int> FeatureRegressed;  // with the stage before the player was pulled back
};

// The presents. Only LevelRushRewardFlows claims and pays them.
struct ILevelRushRewards : ITierRewards {
    Event<int> TierClaimed;
};

struct ILevelRushTiers {
    virtual ~ILevelRushTiers() = default;
    virtual std::vector<LevelRushTier> Tiers() const = 0;  // empty if no run is active
};

// Reports the results of levels to the mail run. LevelCompleted is raised first, before anything
// has changed.
struct ILevelRushClientLevelResult {
    virtual ~ILevelRushClientLevelResult() = default;
    Event<> LevelCompleted, LevelSucceeded, LevelFailed;

    void InvokeLevelSucceeded() const { LevelSucceeded.Raise(); }
    void InvokeLevelFailed() const { LevelFailed.Raise(); }
};

// No run starts until its art has been downloaded.
struct ILevelRushClientAssets {
    virtual ~ILevelRushClientAssets() = default;
    virtual bool AreAssetsAvailable() const = 0;
};

struct ILevelRushPreviewQuery {
    virtual ~ILevelRushPreviewQuery() = default;
    virtual bool CanShowPreview() const = 0;  // a run is scheduled, and the mail run unlocks soon
};
