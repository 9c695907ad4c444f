// The data of the attic: its settings, its tiers, and what is saved about a run.
#pragma once
#include "economy/grants/GameItemId.h"
#include "liveops/features/IFeatureTypeHandler.h"

#include <deque>

// The "FindHiddenItems" section of the configuration.
struct FindHiddenItemsConfig {
    bool FeatureEnabled = true;
    int UnlocksAtLevel = 39;

    void Members(MemberList& m);
};

struct FindHiddenItemsRewardTier {
    std::string Label;  // for people who plan the calendar
    GameItemsPackage Rewards;

    void Members(MemberList& m);
};

struct FindHiddenItemsConstants {
    static constexpr int OBSTACLE_REMOVER_AMOUNT = 2;  // brooms at the start of each run
};

// The settings of a run in the calendar.
struct FindHiddenItemsMetaData {
    std::vector<FindHiddenItemsRewardTier> RewardTiers;

    void Members(MemberList& m) { m("Tiers", RewardTiers); }
};

struct FindHiddenItemsGameboardState {
    bool IsDone = false;
    std::deque<bool> Obstacles;  // true: the cell is covered
    std::string Hash;            // of the layout; empty once everything is found

    void Members(MemberList& m);
};

struct FindHiddenItemsInstanceCustomData : FeatureInstanceCustomData {
    int CurrentTierIndex = 0;
    std::vector<int> TiersClaimed;  // in any order
    std::optional<FindHiddenItemsGameboardState> GameboardState;

    void Members(MemberList& m) override;
};

struct FindHiddenItemsFeatureHandler
    : FeatureTypeHandler<FindHiddenItemsInstanceCustomData, FindHiddenItemsMetaData> {
    static constexpr auto type = "find-hidden-items";
    std::string_view FeatureType() const override { return type; }
    int MetaDataVersion() const override { return 1; }
    std::optional<Json> UpgradeMetaData(const Json& metaData, int, int) const override {
        return metaData;
    }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    void MergeFeatureInstanceStates(FindHiddenItemsInstanceCustomData& toMerge,
                                    const FindHiddenItemsInstanceCustomData& current,
                                    const FindHiddenItemsInstanceCustomData& cloud) const override;
};
