// The data of the mail run: its configuration, its streets, and the stored state of a run.
#pragma once
#include "economy/grants/GameItemId.h"
#include "liveops/features/IFeatureTypeHandler.h"

// The "LevelRush" section of the configuration.
struct LevelRushConfig {
    bool FeatureEnabled = true;
    int UnlocksAtLevel = 39;
    int AttemptsPerTier = 3;

    void Members(MemberList& m);
};

struct LevelRushTier {
    std::string Label;  // only for people who plan the calendar
    int NumberOfLevelsToComplete = 3;
    GameItemsPackage Rewards;

    void Members(MemberList& m);
};

// The settings of a run in the calendar.
struct LevelRushMetaData {
    std::vector<LevelRushTier> Tiers;

    void Members(MemberList& m) { m("Tiers", Tiers); }
    std::string FindProblem() const;  // empty if the run can be played
};

struct LevelRushInstanceCustomData : FeatureInstanceCustomData {
    int AttemptsRemaining = 0, CurrentTierIndex = 0, SuccessCurrentTier = 0;
    std::vector<int> TiersClaimed;  // their indexes, in no particular order

    void Members(MemberList& m) override;
};

struct LevelRushFeatureHandler
    : FeatureTypeHandler<LevelRushInstanceCustomData, LevelRushMetaData> {
    static constexpr auto type = "level-rush-2";
    std::string_view FeatureType() const override { return type; }
    int MetaDataVersion() const override { return 1; }
    bool HasProgress(const ActivatedFeatureInstanceData& run,
                     const IUserSettings& document) const override;
    void MergeFeatureInstanceStates(LevelRushInstanceCustomData& toMerge,
                                    const LevelRushInstanceCustomData& current,
                                    const LevelRushInstanceCustomData& cloud) const override;
};
