// Goals pay prizes for reaching a score, independently of ranks. Shared goals use a score that the
// feature chooses, such as the total of all players. Individual goals use the player's own score.
//
// For shared goals, the save holds the index of the highest one that was paid. For individual
// goals, it holds the index of the next one to pay. So only add or remove goals between two runs:
// otherwise, players are paid twice for one goal, or never for another.
#pragma once
#include "TournamentLeagueTiers.h"

struct IAnalytics;
struct IFeatureActivation;
struct IFeatureTypeHandler;

namespace tournaments {
struct TournamentGoals {
    int Amount = 0;
    Items Rewards;

    void Members(MemberList& m) {
        m("GoalAmount", Amount);
        m("Rewards", Rewards);
    }
};
using TournamentIndividualGoalConfig = TournamentGoals;  // same format
using GoalList = std::vector<TournamentGoals>;

// Sorts the goals, smallest first. A run's own goals replace those in the configuration.
GoalList SortGoals(const GoalList& ofSettings, const GoalList& ofRun);
int FindHighestUnlockedGoal(const GoalList& goals, int totalScore);  // -1 if there is none
Items RewardsOf(const GoalList& goals, int index);  // empty if there's no such goal

struct ITournamentGoalGetter {
    virtual ~ITournamentGoalGetter() = default;
    virtual GoalList Get() const = 0;  // sorted
};

class TournamentGoalGetter : public ITournamentGoalGetter {
public:
    using Goals = std::function<GoalList()>;
    TournamentGoalGetter(Goals ofRun, Goals ofSettings)
        : runGoals_(std::move(ofRun)), configuredGoals_(std::move(ofSettings)) {}
    GoalList Get() const override { return SortGoals(configuredGoals_(), runGoals_()); }

private:
    const Goals runGoals_, configuredGoals_;
};

// ---------------------------------------------------------------- shared goals
struct IGoalsPersistedState {
    virtual ~IGoalsPersistedState() = default;
    virtual int GetHighestClaimedGoalRewardIndex() const = 0;  // below 0 if there is none
    virtual void SetHighestClaimedGoalRewardIndex(int value) = 0;
};

struct ITournamentGoalProgression {
    virtual ~ITournamentGoalProgression() = default;
    virtual bool HasGoalToClaim(int totalScore) const = 0;
    virtual int GetHighestUnlockedGoalIndex(int totalScore) const = 0;
    virtual int GetHighestClaimedGoalIndex() const = 0;
    virtual bool AreAllGoalsClaimed() const = 0;
};

class TournamentGoalProgression : public ITournamentGoalProgression {
public:
    TournamentGoalProgression(const ITournamentGoalGetter& goals, const IGoalsPersistedState& state)
        : goals_(goals), state_(state) {}
    bool HasGoalToClaim(int totalScore) const override {
        return GetHighestClaimedGoalIndex() < GetHighestUnlockedGoalIndex(totalScore);
    }
    int GetHighestUnlockedGoalIndex(int totalScore) const override {
        return FindHighestUnlockedGoal(goals_.Get(), totalScore);
    }
    int GetHighestClaimedGoalIndex() const override {
        return state_.GetHighestClaimedGoalRewardIndex();
    }
    bool AreAllGoalsClaimed() const override {
        return GetHighestClaimedGoalIndex() >= int(goals_.Get().size()) - 1;
    }

private:
    const ITournamentGoalGetter& goals_;
    const IGoalsPersistedState& state_;
};

struct ITournamentGoalAnalytics {
    virtual ~ITournamentGoalAnalytics() = default;
    virtual const std::string& AnalyticsTag() const = 0;
    virtual void LogGoalObtained(int goalIndex) = 0;
};

class TournamentGoalAnalytics : public ITournamentGoalAnalytics {
public:
    TournamentGoalAnalytics(std::string analyticsTag, IAnalytics& analytics,
                            const IFeatureTypeHandler& handler,
                            const IFeatureActivation& activation,
                            const ITournamentFeatureInstanceCustomDataGetter& run)
        : analyticsTag_(std::move(analyticsTag)),
          analytics_(analytics),
          handler_(handler),
          activation_(activation),
          run_(run) {}
    const std::string& AnalyticsTag() const override { return analyticsTag_; }
    void LogGoalObtained(int goalIndex) override;

private:
    const std::string analyticsTag_;
    IAnalytics& analytics_;
    const IFeatureTypeHandler& handler_;
    const IFeatureActivation& activation_;
    const ITournamentFeatureInstanceCustomDataGetter& run_;
};

struct ITournamentGoalRewardClaimer {
    virtual ~ITournamentGoalRewardClaimer() = default;
    virtual void ClaimGoalRewards(IRewardDataRegistry& rewardDataRegistry) = 0;
};

// Marks each goal as paid before going on to the next, so that none is paid twice.
class TournamentGoalRewardClaimer : public ITournamentGoalRewardClaimer {
public:
    struct Services {
        IGoalsPersistedState& state;
        const ITournamentGoalProgression& progression;
        const ITournamentLeaderboardGetter& leaderboard;
        const ITournamentGoalGetter& goals;
        const IRewardDataFactory& rewardData;
        ITournamentGoalAnalytics& analytics;
        const IFeatureTypeHandler& handler;
    };
    explicit TournamentGoalRewardClaimer(const Services& services) : services_(services) {}
    void ClaimGoalRewards(IRewardDataRegistry& rewardDataRegistry) override;

private:
    const Services services_;
};

// ---------------------------------------------------------------- individual goals
struct IIndividualGoalsPersistedState {
    virtual ~IIndividualGoalsPersistedState() = default;
    virtual int GetHighestClaimedIndividualRewardIndex() const = 0;
    virtual void SetHighestClaimedIndividualRewardIndex(int value) = 0;
};

// A run's settings for individual goals.
struct IndividualGoalsOfRun {
    bool EnableIndividualGoals = false;
    GoalList IndividualGoals;
};

struct ITournamentIndividualGoalProgression {
    virtual ~ITournamentIndividualGoalProgression() = default;
    virtual int GetHighestUnlockedIndividualRewardIndex(int totalScore) const = 0;
    virtual int GetHighestClaimedIndividualRewardIndex() const = 0;
    virtual bool AreAllGoalsClaimed() const = 0;
    virtual Items GetRewardsForGoalIndex(int index) const = 0;
    virtual void MarkIndividualRewardClaimed(int index) = 0;
    virtual GoalList GetGoals() const = 0;
    virtual int GetMaxGoalAmount() const = 0;  // 0 if there are none
    virtual bool HasIndividualGoalRewardToClaim(int totalScore) const = 0;
};

class TournamentIndividualGoalProgression : public ITournamentIndividualGoalProgression {
public:
    using RunGoalsGetter = std::function<IndividualGoalsOfRun()>;
    TournamentIndividualGoalProgression(IIndividualGoalsPersistedState& state,
                                        TournamentGoalGetter::Goals ofSettings,
                                        RunGoalsGetter ofRun)
        : state_(state), configuredGoals_(std::move(ofSettings)), runGoals_(std::move(ofRun)) {}

    int GetHighestUnlockedIndividualRewardIndex(int totalScore) const override {
        return FindHighestUnlockedGoal(GetGoals(), totalScore);
    }
    int GetHighestClaimedIndividualRewardIndex() const override {
        return state_.GetHighestClaimedIndividualRewardIndex();
    }
    bool AreAllGoalsClaimed() const override {
        return GetHighestClaimedIndividualRewardIndex() >= int(GetGoals().size());
    }
    Items GetRewardsForGoalIndex(int index) const override { return RewardsOf(GetGoals(), index); }
    void MarkIndividualRewardClaimed(int index) override;
    GoalList GetGoals() const override;
    int GetMaxGoalAmount() const override;
    bool HasIndividualGoalRewardToClaim(int totalScore) const override {
        return GetHighestUnlockedIndividualRewardIndex(totalScore) >=
               GetHighestClaimedIndividualRewardIndex();
    }

private:
    IIndividualGoalsPersistedState& state_;
    const TournamentGoalGetter::Goals configuredGoals_;
    const RunGoalsGetter runGoals_;
};
}  // namespace tournaments
