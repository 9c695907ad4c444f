#include "LumoraEocTournamentData.h"

namespace tournaments {
void LumoraEocTournamentConfig::Members(MemberList& m) {
    AttemptsTournamentConfig::Members(m);
    m("RankRewards", RankRewards);
    m("IndividualGoals", IndividualGoals, "Rewards given when player score reaches a threshold");
    m("AssetBundlesDownloadStartLevel", AssetBundlesDownloadStartLevel,
      "Level from which asset bundles will start downloading.");
}

void LumoraEocTournamentInstanceCustomData::Members(MemberList& m) {
    EndOfContentTournamentInstanceCustomData::Members(m);
    m("hciri", HighestClaimedIndividualRewardIndex, AtLeast(0));
    m("lsirp", LastShownIndividualGoalProgress, AtLeast(0));
}

bool LumoraEocTournamentFeatureHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                                    const IUserSettings&) const {
    const auto state = run.GetCustomInstanceData<LumoraEocTournamentInstanceCustomData>();
    return state->LevelProgress > 0 || state->HighestClaimedRewardIndex >= 0;
}

// ---------------------------------------------------------------- two devices
// Takes the lost tries from the save in which more levels were won. For points, levels and goals,
// keeps the larger number of the two saves.
void LumoraEocTournamentFeatureHandler::MergeFeatureInstanceStates(
    LumoraEocTournamentInstanceCustomData& toMerge,
    const LumoraEocTournamentInstanceCustomData& current,
    const LumoraEocTournamentInstanceCustomData& cloud) const {
    using Run = LumoraEocTournamentInstanceCustomData;
    toMerge = cloud.LevelProgress > current.LevelProgress ? cloud : current;
    MergeJoinedProfile(toMerge, current, cloud);
    for (const auto largest : {&Run::Score, &Run::LevelProgress, &Run::HighestClaimedRewardIndex,
                               &Run::LastShownGoalProgress})
        toMerge.*largest = std::max(current.*largest, cloud.*largest);
    for (const auto largest :
         {&Run::HighestClaimedIndividualRewardIndex, &Run::LastShownIndividualGoalProgress})
        toMerge.*largest = std::max(current.*largest, cloud.*largest);
    toMerge.HasClaimedTournamentReward = IsClaimed(current, cloud);
    toMerge.HasSeenInfoView |= current.HasSeenInfoView || cloud.HasSeenInfoView;
    toMerge.HasUnsubmittedScore =
        current.HasUnsubmittedScore || cloud.HasUnsubmittedScore || current.Score != cloud.Score;
    if (!toMerge.JoinedInstanceId.empty()) return;
    const Run& joined = current.JoinedInstanceId.empty() ? cloud : current;
    toMerge.JoinedInstanceId = joined.JoinedInstanceId;
    if (!joined.JoinedProfileId.empty()) toMerge.JoinedProfileId = joined.JoinedProfileId;
    toMerge.TournamentBucketId = joined.TournamentBucketId;
}

void LumoraEocTournamentFeatureHandler::MergeFeatureTypeState(
    LumoraEocTournamentTypeCustomData& toMerge, const LumoraEocTournamentTypeCustomData& current,
    const LumoraEocTournamentTypeCustomData& cloud) const {
    toMerge.TimesSeenInfoView = std::max(current.TimesSeenInfoView, cloud.TimesSeenInfoView);
}

ActivatedFeature LumoraEocTournamentFeatureHandler::PickInstance(
    const ActivatedFeature& current, const ActivatedFeature& cloud) const {
    return PickRunWithPendingPrize(current, cloud);
}
}  // namespace tournaments
