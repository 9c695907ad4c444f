// Some days in which a team gathers: what the calendar says of a run, and what the player's
// document keeps of it.
#pragma once
#include "liveops/features/FeatureHandlerFaces.h"
#include "rewards/core/RewardPackage.h"

struct IAccount;

// When all members together have so many points, those who have helped may open its chest. The
// number is also its id.
struct TeamCollectionMilestone {
    int RequiredPoints = 0;
    PresentsRewardPackage Rewards;
    void Members(MemberList& m);
};

struct TeamCollectionTieredMilestone {
    std::vector<TeamCollectionMilestone> MilestoneRewards;
    void Members(MemberList& m);
};

struct TeamCollectionMetaData {
    std::vector<TeamCollectionTieredMilestone> TieredMilestoneRewards;  // of each tier of teams
    std::vector<PresentsRewardPackage> LeaderboardRewards;              // of the best in a team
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
    std::string TeamJoined, TournamentId;  // empty: not joined
    std::string JoinedAs;                  // the profile; empty: nobody has noted it
    bool HasOnlyJoined = false;            // no points since then, as far as anybody has noted it
    std::vector<int> MilestonesClaimed;    // their ids
    std::vector<TeamCollectionMilestoneProgressData> LastSeenMilestoneProgress;
    int Tier = -1;  // of the team when the run began; -1: not read yet
    bool PlayerLeftTeam = false;
    bool EndPaid = false;

    // What the service doesn't have yet, or hasn't answered.
    int UnsubmittedPoints = 0;
    int SentTotal = 0, SentPoints = 0;  // the latest total that was sent, and what was in it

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
    bool HoldsAnything(const ActivatedFeatureInstanceData& run,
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
