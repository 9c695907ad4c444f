#include "diagnostics/GivenConfig.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/call_log.h"
#include "level/start/IBoosterModel.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/taskrewards/TaskProgressionRewards.h"
#include "story/tasks/flow/TaskHandlerRegistries.h"
#include "story/tasks/model/FirstTaskEvaluator.h"

#include <gtest/gtest.h>

namespace {
// The only booster can be a gift after the player has won 11 levels.
struct GiftsTest : testing::Test, StoryPlayer, IBoosterModel, IGameItemsDistributor {
    GiftsTest()
        : StoryPlayer({{"First", "x"}, {"A", "begin*, free < begin, low < free, high < free"}}) {
        order.config->orderedEpisodeIds = {{"First"}, {"A"}};
        const GameItemAmount rocket{{"Inventory", "BoosterRocket"}, 1};
        config->rewardsGroups = {{1, {Coins(10)}}, {3, {Coins(30), Coins(31)}}, {3, {rocket}}};
        Play("First", "x");
        Play("A", "begin");
    }
    static GameItemAmount Coins(int amount) { return {{"Inventory", "Coin"}, amount}; }

    struct Rocket : IBoosterDefinition {
        Rocket() { data.unlockAtLevelIndex = 10; }
        const BoosterMetaData& MetaData() const override { return data; }
        int GetAmountInInventory() const override { return 0; }
        bool HasFreeToken() const override { return false; }
        bool TrySpendFreeToken(AnalyticsTag) override { return false; }
        bool HasUnlimited() const override { return false; }
        BoosterMetaData data;
    };
    const std::vector<std::unique_ptr<IBoosterDefinition>>& Boosters() const override {
        return none_;
    }
    IBoosterDefinition* GetBoosterDefinition(std::string_view id) const override {
        return id == "BoosterRocket" ? &rocket_ : nullptr;
    }
    int GetAmountInInventory(const std::string&) const override { return 0; }
    void ConsumeBooster(const std::string&, int, AnalyticsTag) override {}
    void Distribute(const GameItemsDistributionPackage& given) override {
        for (const GameItemAmount& item : given.package.items)
            AddToLog(item.id.item + std::to_string(item.amount));
    }

    std::string GiftFor(const std::string& task) {
        giver.HandleTaskCompleted("A", *Tree(), task);
        return TakeLog();
    }

    GivenConfig<TaskProgressionRewardsConfig> config;
    FirstTaskEvaluator firstTasks{model, trees.factory, progression.model};
    const TaskProgressionRewards gifts{config, *this, levels, firstTasks, model};
    ChosenTaskCompletedHandlerRegistry registry;
    TaskProgressionRewardsGiver giver{gifts, *this, registry};

private:
    const std::vector<std::unique_ptr<IBoosterDefinition>> none_;
    mutable Rocket rocket_;
};
}  // namespace

TEST_F(GiftsTest, DependOnTheTierAndUnlockedBoosters) {
    // Tasks of this story have tier 1.
    EXPECT_EQ(GiftFor("low"), "Coin10");
    EXPECT_EQ(GiftFor("free"), "") << "the task itself is free";
    const struct {
        int tier, levelsWon;
        const char* gift;
    } cases[] = {{0, 0, ""}, {2, 0, "Coin10"}, {3, 10, "Coin31"}, {9, 11, "BoosterRocket1"}};
    for (const auto& [tier, levelsWon, gift] : cases) {
        levels.SetProgress(levelsWon);
        StoryTaskData& task = const_cast<StoryTaskData&>(*Tree()->GetTaskFromId("high"));
        task.tier = tier;
        EXPECT_EQ(GiftFor("high"), gift) << "tier " << tier;
    }
    config->enabled = false;
    EXPECT_EQ(GiftFor("low"), "");
}
