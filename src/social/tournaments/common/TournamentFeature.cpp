#include "TournamentFeature.h"

#include "level/next/IMainLevels.h"

namespace tournaments {
void TournamentFeatureInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("jii", JoinedInstanceId);
    m("ja", JoinedProfileId);
    m("tbi", TournamentBucketId);
    m("hctr", HasClaimedTournamentReward);
    m("lslr", LastShownLeaderboardRank);
    m("ivs", InfoViewShown);
    m("hcpr", HasClaimedParticipationRewards);
}

void TournamentFeatureInstanceCustomData::ForgetOtherProfiles(const std::string& profileId) {
    if (!JoinedProfileId.empty() && JoinedProfileId == profileId) return;
    JoinedInstanceId.clear();
    JoinedProfileId.clear();
}

void TournamentCommonTypeCustomData::Members(MemberList& m) {
    FeatureTypeCustomData::Members(m);
    m("tsiv", TimesSeenInfoView, AtLeast(0));
}

bool WasJoined(const ActivatedFeatureInstanceData& run) {
    return run.GetCustomInstanceData<TournamentFeatureInstanceCustomData>()->WasJoined();
}

bool MustRejoin(const std::string& joinedAs, const IAccount& account) {
    return !joinedAs.empty() && account.IsUserLoggedIn() && account.HasValidProfile() &&
           account.GetProfile().Id != joinedAs;
}

void MergeJoinedProfile(TournamentFeatureInstanceCustomData& toMerge,
                        const TournamentFeatureInstanceCustomData& current,
                        const TournamentFeatureInstanceCustomData& cloud) {
    for (const auto* const one : {&current, &cloud})
        if (toMerge.JoinedProfileId.empty()) toMerge.JoinedProfileId = one->JoinedProfileId;
}

bool IsClaimed(const TournamentFeatureInstanceCustomData& current,
               const TournamentFeatureInstanceCustomData& cloud) {
    const auto counts = [](const auto& one, const auto& other) {
        return one.HasClaimedTournamentReward && (one.WasJoined() || !other.WasJoined());
    };
    return counts(current, cloud) || counts(cloud, current);
}

// Also true if the player has signed out since joining, unless somebody else has joined the other
// run: an account doesn't wait for a guest's prize.
static bool HasPendingPrize(const ActivatedFeature& run, const ActivatedFeature& other) {
    const auto data = run->GetCustomInstanceData<TournamentFeatureInstanceCustomData>(),
               others = other->GetCustomInstanceData<TournamentFeatureInstanceCustomData>();
    if (!data || data->HasClaimedTournamentReward) return false;
    return !data->JoinedInstanceId.empty() ||
           (!data->JoinedProfileId.empty() &&
            (!others || others->WasJoinedBy(data->JoinedProfileId)));
}

ActivatedFeature PickRunWithPendingPrize(const ActivatedFeature& current,
                                         const ActivatedFeature& cloud) {
    const bool oursWaits = HasPendingPrize(current, cloud);
    if (oursWaits != HasPendingPrize(cloud, current)) return oursWaits ? current : cloud;
    const bool isOursLater =
        current->GetFeatureData().StartUnixTime >= cloud->GetFeatureData().StartUnixTime;
    return isOursLater != oursWaits ? current : cloud;
}

bool FeatureLevelRequirements::AreLevelRequirementsFulfilled(int ofRun) const {
    const LevelRequirements config = requirements_();
    const int won = mainLevels_.GetFarthestUnlockedLevelIndex();
    const int left = ofRun < 0 ? config.MinimumLevelsRemaining : ofRun;
    return won >= config.LevelRequired &&
           (left == 0 || mainLevels_.MaxAvailableLevel() - left >= won);
}
}  // namespace tournaments
