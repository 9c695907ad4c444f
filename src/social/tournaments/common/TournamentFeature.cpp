#include "TournamentFeature.h"

#include "level/next/IMainLevels.h"

namespace tournaments {
void TournamentFeatureInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("jii", JoinedInstanceId);
    m("tbi", TournamentBucketId);
    m("hctr", HasClaimedTournamentReward);
    m("lslr", LastShownLeaderboardRank);
    m("ivs", InfoViewShown);
    m("hcpr", HasClaimedParticipationRewards);
}

void TournamentCommonTypeCustomData::Members(MemberList& m) {
    FeatureTypeCustomData::Members(m);
    m("tsiv", TimesSeenInfoView, AtLeast(0));
}

bool FeatureLevelRequirements::AreLevelRequirementsFulfilled(int ofRun) const {
    const LevelRequirements config = config_();
    const int won = mainLevels_.GetFarthestUnlockedLevelIndex();
    const int left = ofRun < 0 ? config.MinimumLevelsRemaining : ofRun;
    return won >= config.LevelRequired &&
           (left == 0 || mainLevels_.MaxAvailableLevel() - left >= won);
}
}  // namespace tournaments
