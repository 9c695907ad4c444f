// The data of the team event: the settings of a run in the calendar, and the player's stored state.
#pragma once
#include "liveops/features/FeatureHandlerInterfaces.h"
#include "rewards/core/RewardPackage.h"

struct IAccount;

// Once all members together have this many points, everybody who has brought some can open the
// chest. The number is also the milestone's id.
struct TeamCollectionMilestone {
    int RequiredPoints = 0;
    PresentsRewardPackage Rewards;
    void Members(MemberList& m);
};

struct TeamCollectionTieredMilestone {
    // The fewest points first. The main view has three shelves, so players only get the chests of
    // further milestones at the end of the run.
    std::vector<TeamCollectionMilestone> MilestoneRewards;
    void Members(MemberList& m);
};

struct TeamCollectionMetaData {
    std::vector<TeamCollectionTieredMilestone> TieredMilestoneRewards;  // for each tier of teams
    // For the best members of a team. The info view says that there are three.
    std::vector<PresentsRewardPackage> LeaderboardRewards;
    std::string Theme;
    void Members(MemberList& m);
};

struct TeamCollectionMilestoneProgressData {
    int MilestoneId = 0, MilestoneProgress = 0;
    void Members(MemberList& m) {
        m("mid", MilestoneId);
        m("mp", MilestoneProgress);
    }
    bool operator==(const TeamCollectionMilestoneProgressData&) const = default;
};

struct TeamCollectionState : FeatureInstanceCustomData {
    std::string TeamJoined, TournamentId;  // empty if the player hasn't joined
    std::string JoinedProfileId;           // the profile that joined; empty if unknown
    bool HasNoPointsYet = false;           // no points since joining; false if unknown
    std::vector<int> MilestonesClaimed;    // their ids
    std::vector<TeamCollectionMilestoneProgressData> LastSeenMilestoneProgress;
    int Tier = -1;  // the team's tier, read once for each run; -1: not read yet
    bool PlayerLeftTeam = false;
    bool EndPaid = false;

    // Points that the service doesn't have yet, or hasn't confirmed.
    int UnsubmittedPoints = 0;
    // The total that was sent but isn't confirmed yet, and the new points in it. 0 if there is
    // none.
    int SentTotal = 0, SentPoints = 0;

    void Members(MemberList& m) override;
};

struct TeamCollectionFeatureHandler
    : FeatureTypeHandler<TeamCollectionState, TeamCollectionMetaData>,
      IFeatureMergerInstancePicker {
    static constexpr const char* FeatureId = "TeamCollection";

    explicit TeamCollectionFeatureHandler(const IAccount& account) : account_(account) {}

    std::string_view FeatureType() const override { return "team-collection"; }
    int MetaDataVersion() const override { return 1; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int, int) const override {
        return metaData;
    }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    bool HasJoined(const ActivatedFeatureInstanceData& run) const override;
    void MergeFeatureInstanceStates(TeamCollectionState& toMerge,
                                    const TeamCollectionState& current,
                                    const TeamCollectionState& cloud) const override;
    ActivatedFeature PickInstance(const ActivatedFeature& current,
                                  const ActivatedFeature& cloud) const override;

private:
    const IAccount& account_;
};
