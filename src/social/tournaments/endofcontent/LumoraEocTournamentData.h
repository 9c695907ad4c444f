// The data of the Golden Thimble, the tournament after the end of the story: its configuration, and
// what is saved for a run.
#pragma once
#include "liveops/features/FeatureHandlerInterfaces.h"
#include "social/tournaments/attempts/AttemptsTournamentData.h"

namespace tournaments {
// The "LumoraEocTournament" section of the configuration.
struct LumoraEocTournamentConfig : AttemptsTournamentConfig {
    RankRewardTable RankRewards;
    GoalList IndividualGoals;
    int AssetBundlesDownloadStartLevel = 500;

    void Members(MemberList& m);
};

struct LumoraEocTournamentInstanceCustomData : EndOfContentTournamentInstanceCustomData {
    int HighestClaimedIndividualRewardIndex = 0;  // number of individual goals that are paid
    int LastShownIndividualGoalProgress = 0;

    void Members(MemberList& m) override;
};

struct LumoraEocTournamentTypeCustomData : TournamentCommonTypeCustomData {};

struct LumoraEocTournamentFeatureHandler
    : FeatureTypeHandler<LumoraEocTournamentInstanceCustomData, AttemptsTournamentMetaData,
                         LumoraEocTournamentTypeCustomData>,
      IFeatureMergerInstancePicker {
    static constexpr auto type = "end-of-content-tournament", featureName = "LumoraEocTournament";

    std::string_view FeatureType() const override { return type; }
    int MetaDataVersion() const override { return 1; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int, int) const override {
        return metaData;
    }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    bool HasJoined(const ActivatedFeatureInstanceData& run) const override {
        return WasJoined(run);
    }
    void MergeFeatureInstanceStates(
        LumoraEocTournamentInstanceCustomData& toMerge,
        const LumoraEocTournamentInstanceCustomData& current,
        const LumoraEocTournamentInstanceCustomData& cloud) const override;
    void MergeFeatureTypeState(LumoraEocTournamentTypeCustomData& toMerge,
                               const LumoraEocTournamentTypeCustomData& current,
                               const LumoraEocTournamentTypeCustomData& cloud) const override;
    ActivatedFeature PickInstance(const ActivatedFeature& current,
                                  const ActivatedFeature& cloud) const override;
};
}  // namespace tournaments
