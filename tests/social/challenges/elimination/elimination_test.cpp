// Tests how many players are left after each level won, when a sprint ends, and that its prize is
// only paid once.
#include "battle_royale_run.h"
#include "foundation/random/random.h"

#include <limits>

namespace {
struct EliminationTest : BattleRoyaleRun {
    void Win(float rate = 0.5f) { rules.sprints.UpdateSprint({.SurvivalRate = rate}); }
};

// Always returns the lowest possible number, or always the highest.
struct FixedRandom : IRandom {
    explicit FixedRandom(bool isHigh) : isHigh(isHigh) {}
    float GetNextFloat() override { return isHigh; }
    int Range(int low, int high) override { return isHigh ? std::max(low, high - 1) : low; }
    float RangeFloat(float low, float high) override { return isHigh ? high : low; }
    bool isHigh;
};
}  // namespace

TEST(Elimination, LeavesAtLeastThePlayer) {
    constexpr float infinite = std::numeric_limits<float>::infinity();
    const struct {
        int players;
        float rate;
        int left;
    } cases[] = {{100, 0.85f, 85}, {7, 0.7f, 4},     {3, 0.4f, 1},  {1, 0.9f, 1},
                 {0, 0.5f, 1},     {9, infinite, 1}, {100, 1, 100}, {0, infinite, 1}};
    for (const auto& one : cases)
        EXPECT_EQ(CalculateSurvivingPlayers(one.players, one.rate), one.left) << one.players;
}

TEST(Elimination, SpreadsEliminationsOverTheLevels) {
    const struct {
        int from, to;
        std::vector<int> weights, left;
    } cases[] = {{100, 10, {1, 1, 1, 1}, {78, 56, 34, 10}},
                 {50, 5, {2, 1, 1}, {28, 17, 5}},
                 {100, 5, {3, 7}, {71, 5}},  // 95 · 0.3 is 28.500002 in single precision
                 {100, 8, {0, 4, 1}, {100, 26, 8}},
                 {4, 4, {1, 1}, {4, 4}}};
    for (const auto& one : cases) {
        LevelWeightsResult weights{one.weights};
        for (const int weight : one.weights) weights.TotalWeight += weight;
        EXPECT_EQ(CalculatePlayerAmountDistribution(one.from, one.to, weights), one.left);
    }
}

TEST(Elimination, WeighsLevelsByTheirKindAndPlace) {
    EliminationAlgorithmPrecalculatedSettings settings;
    settings.LevelTypeEliminationWeights = {
        {"hard", {4, 7}}, {"hard", {90, 91}}, {"normal", {2, 2}}};
    settings.ProgressEliminationWeightMultipliers.WeightMultipliers = {3, 0};
    const std::vector<BattleRoyaleLevel> levels{{"hard"}, {"normal"}, {"normal"}, {"veryhard"}};
    FixedRandom low(false), high(true);
    EXPECT_EQ(CalculateLevelWeights(levels, settings, low).LevelWeights,
              (std::vector{12, 0, 2, 1}));
    EXPECT_EQ(CalculateLevelWeights(levels, settings, high).LevelWeights,
              (std::vector{18, 0, 2, 1}));
    EXPECT_EQ(CalculateLevelWeights(levels, settings, high).TotalWeight, 21);

    EXPECT_EQ(CalculateFinalPlayerAmount({{5, 3}, {7, 0}, {10, 1}}, low), 5);
    EXPECT_EQ(CalculateFinalPlayerAmount({{5, 3}, {7, 0}, {10, 1}}, high), 10);
    EXPECT_EQ(CalculateFinalPlayerAmount({{5, 0}, {7, -2}}, high), 0);
}

TEST_F(EliminationTest, SprintCanRestartAfterItsCooldown) {
    Begin();
    EXPECT_EQ(At(), "Ready 0/0");
    Win();
    EXPECT_EQ(At(), "Ready 0/0") << "no sprint has started";
    rules.sprints.StartSprint();
    Win();
    EXPECT_EQ(At(), "InProgress 1/5");
    rules.sprints.TerminateSprint();
    EXPECT_EQ(At(), "Failed 1/5 60s");
    Pass(20);
    rules.sprints.TerminateSprint();
    EXPECT_EQ(At(), "Failed 1/5 40s") << "no second pause";
    Pass(40);
    FiberCtrl::Step();
    EXPECT_EQ(At(), "Ready 1/5");

    rules.sprints.StartSprint();
    for (int i = 0; i < 4; ++i) Win(0.9f);
    EXPECT_EQ(At(), "Completed 3/7");
    EXPECT_EQ(rules.state.CurrentAttempt(), 2);
}

TEST_F(EliminationTest, RemainingPlayersShareTheFirstItem) {
    Begin();
    rules.sprints.StartSprint();
    rules.sprints.UpdateSprint({SurvivalCalculationMethod::Absolute, 0, 6});
    rules.rewards.UpdateRewardsClaimed();
    rules.rewards.GiveRewards();
    EXPECT_EQ(TakeLog(), "battle-royale:166Coin2Rocket");
    rules.sprints.UpdateSprint({SurvivalCalculationMethod::Absolute, 0, 0});
    EXPECT_EQ(rules.rewards.GetFinalReward().items.front().amount, 1000);
    EXPECT_TRUE(rules.rewards.HasClaimedRewards());
    rules.sprints.StartSprint();
    EXPECT_FALSE(rules.rewards.HasClaimedRewards());
}

// Two devices may both win the prize, one in its first attempt and the other in its second.
TEST_F(EliminationTest, RunPaysOnePrizeForAllAttempts) {
    Begin();
    for (int attempt = 0; attempt < 2; ++attempt) {
        rules.sprints.StartSprint();
        rules.rewards.GiveRewards();
    }
    EXPECT_EQ(distributor.names.size(), 1u);
}

TEST_F(EliminationTest, UnpaidPrizeIsPaidEvenIfAnotherDeviceEndedTheRun) {
    Begin();
    rules.sprints.StartSprint();
    for (int i = 0; i < 3; ++i) Win(0.9f);
    const UserSettingsDTO won{.PrivateSettings = Document().GetPrivateSettings(),
                              .PublicSettings = Document().GetPublicSettings()};
    Features().DeactivateFeature(rules.featureHandler);
    Document().MergeLocalWithData(won);
    EXPECT_EQ(TakeLog(), "battle-royale:142Coin2Rocket");
}

TEST_F(EliminationTest, InvalidTablesProduceNoList) {
    const std::string list = std::string(plain) + R"(, "usePrecalculatedAlgorithm": true,
        "precalculatedSettings": )";
    const auto left = [this](int progress) {
        return rules.elimination.GetPlayerAmountAtProgress(progress).value_or(-1);
    };
    Begin(list + R"({"finalPlayersAmount": [{"amountOfPlayers": 4, "weight": 1}]})");
    rules.sprints.StartSprint();
    EXPECT_EQ(left(0), 8);
    EXPECT_EQ(left(1), 6);
    EXPECT_EQ(left(2), 4);
    EXPECT_EQ(left(7), 4);
    rules.activator.Deactivate();
    for (const char* const tables :
         {"{}", R"({"finalPlayersAmount": [{"amountOfPlayers": 4, "weight": 1}],
                    "progressEliminationWeightMultipliers": {"weightMultipliers": [0, 0, 0]}})"}) {
        Begin(list + tables);
        rules.sprints.StartSprint();
        EXPECT_EQ(At(), "InProgress 0/10");
        EXPECT_EQ(left(0), -1);
        rules.activator.Deactivate();
    }
}

TEST_F(EliminationTest, StartsAtTheRequiredLevelIfTheRunIsValid) {
    progress.SetProgress(18);
    Offer(plain);
    EXPECT_FALSE(rules.activator.ShouldActivate());
    progress.SetProgress(19);
    EXPECT_TRUE(rules.activator.ShouldActivate());
    config->FeatureEnabled = false;
    EXPECT_FALSE(rules.activator.ShouldActivate());
    config->FeatureEnabled = true;
    told.Text();

    Offer(R"("progressRequiredForCompletion": 3, "startingNumberOfPlayers": 10)");
    EXPECT_FALSE(rules.activator.ShouldActivate() || rules.activator.ShouldActivate());
    const std::string errors = told.Text();
    EXPECT_TRUE(errors.contains("There is no prize")) << errors;
    EXPECT_EQ(errors.find("clientError"), errors.rfind("clientError")) << errors;
}

TEST(Elimination, MergeKeepsTheFurtherProgressAndPaidPrizes) {
    using enum BattleRoyaleProgressionState;
    using Copy = BattleRoyaleInstanceCustomData;
    const auto copy = [](BattleRoyaleProgressionState state, int progress, bool claimed = false) {
        Copy made;
        std::tie(made.ProgressionState, made.Progress, made.RewardClaimed) =
            std::tuple(state, progress, claimed);
        return made;
    };
    // CurrentAttempt marks the copies: 1 is this device's, 2 the cloud's.
    const struct {
        Copy current, cloud;
        int whose;
        bool isPaid;
    } cases[] = {{copy(InProgress, 3), copy(InProgress, 3), 2, false},
                 {copy(InProgress, 4), copy(InProgress, 3), 1, false},
                 {copy(Failed, 4), copy(Ready, 0), 2, false},
                 {copy(Completed, 5), copy(InProgress, 4), 1, false},
                 {copy(InProgress, 4), copy(Completed, 5, true), 2, true},
                 {copy(Completed, 5), copy(Completed, 5, true), 1, true},
                 {copy(Completed, 5, true), copy(Completed, 5), 1, true}};
    for (auto one : cases) {
        one.current.CurrentAttempt = 1;
        one.cloud.CurrentAttempt = 2;
        one.current.PlayerAmountToProgressMap = {1};
        one.cloud.PlayerAmountToProgressMap = {2};
        Copy merged;
        BattleRoyaleFeatureHandler().MergeFeatureInstanceStates(merged, one.current, one.cloud);
        EXPECT_EQ(merged.CurrentAttempt, one.whose);
        EXPECT_EQ(merged.PlayerAmountToProgressMap, std::vector{one.whose});
        EXPECT_EQ(merged.RewardClaimed, one.isPaid);
    }
}
