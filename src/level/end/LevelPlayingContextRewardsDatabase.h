// The rewards for winning levels, as they are in the content files.
#pragma once
#include "ILevelCompletedRewards.h"
#include "level/context/ContextVisuals.h"

#include <memory>

struct ILevelPlayingContextRewardsDatabase {
    virtual ~ILevelPlayingContextRewardsDatabase() = default;
    virtual std::vector<LevelPlayingContextRewards> GetAll() const = 0;
};

struct LevelPlayingContextRewardsData : LevelPlayingContextDataContainer {
    std::vector<BaseRewardAmount> baseRewards;
    std::vector<RewardTypeMultiplier> rewardMultipliers;

    void Members(MemberList& m);
};

struct LevelPlayingContextRewardsDatabase : ILevelPlayingContextRewardsDatabase {
    std::vector<LevelPlayingContextRewardsData> contextRewards;

    virtual void Members(MemberList& m);
    std::vector<LevelPlayingContextRewards> GetAll() const override;
};

// Entries for an A/B test that isn't running. Only those of the default database are used.
struct LevelPlayingContextRewardsDatabaseForABTests : LevelPlayingContextRewardsDatabase {
    LevelPlayingContextRewardsDatabase defaultDatabase;

    void Members(MemberList& m) override;
    std::vector<LevelPlayingContextRewards> GetAll() const override {
        return defaultDatabase.GetAll();
    }
};

struct CompositeLevelPlayingContextRewardsDatabase : ILevelPlayingContextRewardsDatabase {
    static constexpr auto path = "LevelPlayingContextRewards/LevelPlayingContextRewardsDatabases";
    std::vector<std::shared_ptr<LevelPlayingContextRewardsDatabase>> databases;

    void Members(MemberList& m);
    std::vector<LevelPlayingContextRewards> GetAll() const override;
};

// Registers the rewards when the game starts.
struct LevelCompletedRewardsFinder {
    explicit LevelCompletedRewardsFinder(ILevelCompletedRewardsRegistry& registry);
};
