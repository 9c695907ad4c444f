// An elimination challenge: the player takes part in a field that shrinks with every won level, and
// is out with the first lost one. Here is what its presentation and other modules may know of it.
//
// A run is what the calendar has, a "sprint" one attempt in there. "Progress" counts its won
// levels.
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
    Event<> FeatureWillDeactivate;  // a prize that nobody has fetched is paid now or never
    Event<ActivatedFeatureInstanceData&> FeatureDeactivated;  // however it has ended

    virtual std::string FeatureInstanceId() const = 0;  // empty: none is active
    virtual bool IsActive() const = 0;
    virtual bool HasExpired() const = 0;  // its time is over; also when none is active
    virtual bool ShouldActivate() const = 0;
    virtual bool ShouldDeactivate() const = 0;
    virtual void Activate() = 0;
    virtual void Deactivate() = 0;
};

// As new while no run is active: a merge may end it at any moment.
struct IBattleRoyaleProgression {
    virtual ~IBattleRoyaleProgression() = default;
    virtual BattleRoyaleProgressionState ProgressionState() const = 0;
    virtual int CurrentAttempt() const = 0;
    virtual int Progress() const = 0;
    virtual int ProgressRequiredForCompletion() const = 0;
    virtual int NumberOfPlayersInCurrentRun() const = 0;  // with the player
};

// What a won level leaves of the field: a part of it, or so many.
enum class SurvivalCalculationMethod { Rate, Absolute };
struct ProgressionData {
    SurvivalCalculationMethod Method = SurvivalCalculationMethod::Rate;
    float SurvivalRate = 0;  // from 0 to 1
    int RemainingPlayers = 0;
};

struct IBattleRoyaleSprintStarter {
    virtual ~IBattleRoyaleSprintStarter() = default;
    virtual void StartSprint() = 0;  // from any state: who calls it knows whether the player may
};
struct IBattleRoyaleSprintUpdater {
    virtual ~IBattleRoyaleSprintUpdater() = default;
    virtual void UpdateSprint(const ProgressionData& progressionData) = 0;  // a level was won
};
struct IBattleRoyaleSprintTerminator {
    virtual ~IBattleRoyaleSprintTerminator() = default;
    virtual void TerminateSprint() = 0;  // one was lost
};
struct IBattleRoyaleSprintResetter {
    virtual ~IBattleRoyaleSprintResetter() = default;
    virtual void ResetSprint() = 0;  // after the pause
};
struct IBattleRoyaleSprintAggregate : IBattleRoyaleSprintStarter,
                                      IBattleRoyaleSprintUpdater,
                                      IBattleRoyaleSprintTerminator {};

// Each comes after the change, and also when there was nothing to change.
struct IBattleRoyaleEvents {
    virtual ~IBattleRoyaleEvents() = default;
    Event<> SprintStarted, SprintFailed, SprintUpdated, SprintReset;
    Event<const GameItemsPackage&> RewardsDistributed;
};

struct IBattleRoyaleTime {
    virtual ~IBattleRoyaleTime() = default;
    virtual int GetSecondsLeft() const = 0;  // of the run; 0 when none is active
    virtual bool HasActiveCooldownTimer() const = 0;
    virtual int GetCooldownTimeInSeconds() const = 0;
    virtual void ResetCooldown() = 0;
};

struct IBattleRoyaleRewards {
    virtual ~IBattleRoyaleRewards() = default;
    virtual GameItemsPackage GetRewards() const = 0;      // for all together
    virtual GameItemsPackage GetFinalReward() const = 0;  // what the player gets of the first item
    virtual bool HasClaimedRewards() const = 0;
    // Whoever marks it gives it in the same call.
    virtual void UpdateRewardsClaimed() = 0;
    virtual void GiveRewards() = 0;
};

struct IBattleRoyaleFeatureDataRetriever {
    virtual ~IBattleRoyaleFeatureDataRetriever() = default;
    virtual BattleRoyaleMetaData GetMetaData() const = 0;  // an empty one while no run is active
};

// For what the presentation has to remember of a run.
struct IBattleRoyaleGameCustomDataAccess {
    virtual ~IBattleRoyaleGameCustomDataAccess() = default;
    virtual Json GameCustomData() const = 0;
    virtual void SetGameCustomData(Json data) = 0;
};

struct BattleRoyaleLevel {
    std::string Type;  // its difficulty in small letters: "normal", "hard"
};
struct IBattleRoyaleUpcomingLevelsRepository {
    virtual ~IBattleRoyaleUpcomingLevelsRepository() = default;
    virtual std::vector<BattleRoyaleLevel> GetUpcomingLevels(int amount) const = 0;
};

// How many players are left after so many won levels and one more, if that was settled when the
// sprint began. Otherwise why not.
struct IBattleRoyaleEliminationAlgorithm {
    virtual ~IBattleRoyaleEliminationAlgorithm() = default;
    virtual std::expected<int, std::string> GetPlayerAmountAtProgress(int progress) const = 0;
};
