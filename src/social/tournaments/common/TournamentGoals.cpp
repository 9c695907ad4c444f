#include "TournamentGoals.h"

#include "TournamentEvents.h"
#include "TournamentFeature.h"
#include "analytics/events/IAnalytics.h"

#include <algorithm>

namespace tournaments {
GoalList SortGoals(const GoalList& ofSettings, const GoalList& ofRun) {
    GoalList goals = ofRun.empty() ? ofSettings : ofRun;
    std::ranges::stable_sort(goals, {}, &TournamentGoals::Amount);
    return goals;
}

int FindHighestUnlockedGoal(const GoalList& goals, int totalScore) {
    return int(std::ranges::upper_bound(goals, totalScore, {}, &TournamentGoals::Amount) -
               goals.begin()) -
           1;
}

Items RewardsOf(const GoalList& goals, int index) {
    return index >= 0 && index < int(goals.size()) ? goals[std::size_t(index)].Rewards : Items();
}

// ---------------------------------------------------------------- shared goals
void TournamentGoalAnalytics::LogGoalObtained(int goalIndex) {
    const auto run = run_.Get();
    analytics_.LogEvent(TournamentGoalObtainedEvent(std::string(handler_.FeatureType()),
                                                    run ? run->TournamentBucketId : "",
                                                    activation_.FeatureID(), goalIndex));
}

void TournamentGoalRewardClaimer::ClaimGoalRewards(IRewardDataRegistry& rewardDataRegistry) {
    const GoalList goals = services_.goals.Get();
    const int last = FindHighestUnlockedGoal(goals, services_.leaderboard.Get().GetUserScore());
    for (int i = std::max(services_.progression.GetHighestClaimedGoalIndex() + 1, 0); i <= last;
         ++i) {
        const RewardData data = services_.rewardData.CreateGoalRewardData(
            services_.handler.FeatureType(), RewardsOf(goals, i),
            services_.analytics.AnalyticsTag(), i, int(goals.size()));
        services_.state.SetHighestClaimedGoalRewardIndex(i);
        rewardDataRegistry.Register(data);
        services_.analytics.LogGoalObtained(i);
    }
}

// ---------------------------------------------------------------- individual goals
GoalList TournamentIndividualGoalProgression::GetGoals() const {
    const IndividualGoalsOfRun ofRun = runGoals_();
    return ofRun.EnableIndividualGoals ? SortGoals(configuredGoals_(), ofRun.IndividualGoals)
                                       : GoalList();
}

int TournamentIndividualGoalProgression::GetMaxGoalAmount() const {
    const GoalList goals = GetGoals();
    return goals.empty() ? 0 : goals.back().Amount;
}

void TournamentIndividualGoalProgression::MarkIndividualRewardClaimed(int index) {
    state_.SetHighestClaimedIndividualRewardIndex(
        std::max(state_.GetHighestClaimedIndividualRewardIndex(), index));
}
}  // namespace tournaments
