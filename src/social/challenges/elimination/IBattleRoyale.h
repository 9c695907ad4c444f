// An elimination challenge: other players may drop out after each level that the player wins, and
// the player is out after the first loss. These are the interfaces for its presentation and for
// other modules.
//
// A run is an entry in the calendar, and a "sprint" is one attempt during a run. "Progress" is the
// number of levels won in a sprint.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/json.h"

#include <expected>
#include <memory>
#include <string>
#include <vector>

struct ActivatedFeatureInstanceData;
struct BattleRoyaleMetaData;
struct GameItemsPackage;
enum class BattleRoyaleProgressionState;

struct IBattleRoyaleActivator {
    virtual ~IBattleRoyaleActivator() = default;
    Event<ActivatedFeatureInstanceData&> FeatureActivated;
    Event<> FeatureWillDeactivate;  // last chance to pay an uncollected prize
    Event<ActivatedFeatureInstanceData&> FeatureDeactivated;  // not raised if a merge ends the run

    virtual std::string FeatureInstanceId() const = 0;  // empty if no run is active
    virtual bool IsActive() const = 0;
    virtual bool HasExpired() const = 0;  // the run's time is up, or no run is active
    virtual bool ShouldActivate() const = 0;
    virtual bool ShouldDeactivate() const = 0;
    virtual void Activate() = 0;
    virtual void Deactivate() = 0;
};

// Returns default values if no run is active, because a merge may end the run at any moment.
struct IBattleRoyaleProgression {
    virtual ~IBattleRoyaleProgression() = default;
    virtual BattleRoyaleProgressionState ProgressionState() const = 0;
    virtual int CurrentAttempt() const = 0;
    virtual int Progress() const = 0;
    virtual int ProgressRequiredForCompletion() const = 0;
    virtual int NumberOfPlayersInCurrentRun() const = 0;  // including the player
};

// How many players are left after a win: a share of them, or a fixed number.
enum class SurvivalCalculationMethod { Rate, Absolute };
struct ProgressionData {
    SurvivalCalculationMethod Method = SurvivalCalculationMethod::Rate;
    float SurvivalRate = 0;  // from 0 to 1
    int RemainingPlayers = 0;
};

struct IBattleRoyaleSprintStarter {
    virtual ~IBattleRoyaleSprintStarter() = default;
    // Works in any state, so check first whether the player may start.
    virtual void StartSprint() = 0;
};
struct IBattleRoyaleSprintUpdater {
    virtual ~IBattleRoyaleSprintUpdater() = default;
    virtual void UpdateSprint(const ProgressionData& progressionData) = 0;  // after a win
};
struct IBattleRoyaleSprintTerminator {
    virtual ~IBattleRoyaleSprintTerminator() = default;
    virtual void TerminateSprint() = 0;  // the sprint is lost
};
struct IBattleRoyaleSprintResetter {
    virtual ~IBattleRoyaleSprintResetter() = default;
    virtual void ResetSprint() = 0;  // after the pause
};
struct IBattleRoyaleSprintAggregate : IBattleRoyaleSprintStarter,
                                      IBattleRoyaleSprintUpdater,
                                      IBattleRoyaleSprintTerminator {};

// Each event is raised after the matching call, even if that changed nothing.
struct IBattleRoyaleEvents {
    virtual ~IBattleRoyaleEvents() = default;
    Event<> SprintStarted, SprintFailed, SprintUpdated, SprintReset;
    Event<const GameItemsPackage&> RewardsDistributed;
};

struct IBattleRoyaleTime {
    virtual ~IBattleRoyaleTime() = default;
    virtual int GetSecondsLeft() const = 0;  // of the run; 0 if none is active
    virtual bool HasActiveCooldownTimer() const = 0;
    virtual int GetCooldownTimeInSeconds() const = 0;
    virtual void ResetCooldown() = 0;
};

struct IBattleRoyaleRewards {
    virtual ~IBattleRoyaleRewards() = default;
    virtual GameItemsPackage GetRewards() const = 0;      // the whole prize, before it's shared
    virtual GameItemsPackage GetFinalReward() const = 0;  // the player's share
    virtual bool HasClaimedRewards() const = 0;
    // Marks the prize as claimed. The caller must also give it to the player in the same frame.
    virtual void UpdateRewardsClaimed() = 0;
    virtual void GiveRewards() = 0;
};

struct IBattleRoyaleFeatureDataRetriever {
    virtual ~IBattleRoyaleFeatureDataRetriever() = default;
    virtual BattleRoyaleMetaData GetMetaData() const = 0;  // empty if no run is active
};

// Stores whatever the presentation has to remember about a run.
struct IBattleRoyaleGameCustomDataAccess {
    virtual ~IBattleRoyaleGameCustomDataAccess() = default;
    virtual Json GameCustomData() const = 0;
    virtual void SetGameCustomData(Json data) = 0;
};

struct BattleRoyaleLevel {
    std::string Type;  // the difficulty in lower case, such as "normal" or "hard"
};
struct IBattleRoyaleUpcomingLevelsRepository {
    virtual ~IBattleRoyaleUpcomingLevelsRepository() = default;
    virtual std::vector<BattleRoyaleLevel> GetUpcomingLevels(int amount) const = 0;
};

// Returns how many players will be left after the next level, given the number of levels won so
// far. Fails if no list was made when the sprint started.
struct IBattleRoyaleEliminationAlgorithm {
    virtual ~IBattleRoyaleEliminationAlgorithm() = default;
    virtual std::expected<int, std::string> GetPlayerAmountAtProgress(int progress) const = 0;
};
