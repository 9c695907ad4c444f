#include "MagicTournamentData.h"

#include <algorithm>

namespace tournaments {
void MagicTournamentPrizes::Members(MemberList& m) {
    m("RankRewards", RankRewards);
    m("StartRewards", StartRewards);
    m("DefaultRewards", DefaultRewards,
      "If no reward for the specific rank is defined the player gets this (for participating).");
}

void MagicTournamentConfig::Members(MemberList& m) {
    TimeLimitedTournamentConfig::Members(m);
    MagicTournamentPrizes::Members(m);
    m("AllowRetry", AllowRetry, "Can the Player retry the tournament");
    m("InfiniteRetries", InfiniteRetries, "Can the Player retry multiple times");
    m("RetryCost", RetryCost, AtLeast(0, "Cost of retries"));
    m("RetryUnlimitedLives", RetryUnlimitedLives,
      "Does the player get unlimited lives when retrying");
    m("DontAllowRetryAfterWinning", DontAllowRetryAfterWinning,
      "Can the Player retry the tournament if the player was in first place");
    m("MaxRealPlayers", MaxRealPlayers, "Max number of real players shown in leader board.");
}

void MagicTournamentMetaData::Members(MemberList& m) {
    MagicTournamentPrizes::Members(m);
    m("TournamentDurationMinutes", TournamentDurationMinutes,
      AtLeast(0,
              "Tournament duration in minutes. Must be set together with TournamentDurationMinutes "
              "in Tournament Configuration."));
}

void MagicTournamentInstanceCustomData::Members(MemberList& m) {
    TimeLimitedTournamentInstanceCustomData::Members(m);
    m("introViewShown", IntroViewShown);
    m("timesMainViewShown", TimesMainViewShown);
    m("timesEndViewShown", TimesEndViewShown);
    m("startRewardClaimed", StartRewardClaimed);
    m("repeatingTournament", RepeatingTournament);
    m("repeatCounter", TournamentRepeatCounter, AtLeast(0));
}

bool MagicTournamentFeatureHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                                const IUserSettings&) const {
    const auto state = run.GetCustomInstanceData<MagicTournamentInstanceCustomData>();
    return state->Score > 0 || state->StartRewardClaimed || state->TournamentRepeatCounter > 0;
}

// ---------------------------------------------------------------- two devices
// The save with more paid retries wins, because the prize of the run before has been paid there. If
// both have the same number, the save in which the player has joined wins. Otherwise the other
// device would close the run without paying its prize.
void MagicTournamentFeatureHandler::MergeFeatureInstanceStates(
    MagicTournamentInstanceCustomData& toMerge, const MagicTournamentInstanceCustomData& current,
    const MagicTournamentInstanceCustomData& cloud) const {
    const int ours = current.TournamentRepeatCounter, theirs = cloud.TournamentRepeatCounter;
    const bool isSameRun = cloud.JoinedInstanceId == current.JoinedInstanceId,
               isFurther =
                   isSameRun ? cloud.Score > current.Score : current.JoinedInstanceId.empty();
    toMerge = theirs > ours || (theirs == ours && isFurther) ? cloud : current;
    MergeJoinedProfile(toMerge, current, cloud);
    if (theirs != ours) return;
    toMerge.Score = std::max(current.Score, cloud.Score);
    toMerge.HasClaimedTournamentReward = IsClaimed(current, cloud);
    toMerge.StartRewardClaimed = current.StartRewardClaimed || cloud.StartRewardClaimed;
    toMerge.HasClaimedParticipationRewards =
        current.HasClaimedParticipationRewards || cloud.HasClaimedParticipationRewards;
}

ActivatedFeature MagicTournamentFeatureHandler::PickInstance(const ActivatedFeature& current,
                                                             const ActivatedFeature& cloud) const {
    return PickRunWithPendingPrize(current, cloud);
}
}  // namespace tournaments
