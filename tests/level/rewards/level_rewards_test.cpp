#include "economy/grants/GameItemsSystem.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/InventoryGameItems.h"
#include "economy/items/OwnedItems.h"
#include "foundation/records/json_serializer.h"
#include "level/metrics/ILevelAttemptsTracker.h"
#include "level/next/GivenLevel.h"
#include "level/next/ProgressionInMemory.h"
#include "level/rewards/LevelRewards.h"
#include "level/rewards/LevelRewardsModifiers.h"
#include "level/session/EndedAs.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "rewards/core/VisualRewards.h"

#include <gtest/gtest.h>

namespace {
using State = LevelRewardsPersistableState;

std::shared_ptr<RewardPackage> Coins(int amount) {
    const auto package = std::make_shared<RewardPackage>();
    package->gameItemsPackage.items = {{{"Inventory", "Coin"}, amount}};
    return package;
}

struct PresentsOfLevels : testing::Test,
                          OwnedItems,
                          IConfigGetter<LevelRewardsConfig>,
                          ILevelAttemptsTracker {
    PresentsOfLevels()
        : OwnedItems([](SettingsSections& sections) {
              sections.Add<State>("levelRewards", Table::Private);
          }) {
        config.levelRewards = {{Coins(500), 4, true}, {Coins(700), 5, false}, {nullptr, 6, false}};
        config.minimumLevelProgression = 10;
        config.numberOfWinsToEnable = 2;
        config.numberOfFailsToEnable = 1;
        config.defaultRewardPackages = {Coins(1), Coins(2), Coins(3)};
    }
    std::shared_ptr<const LevelRewardsConfig> Get() const override {
        return std::make_shared<LevelRewardsConfig>(config);
    }
    int GetAttemptsAtLatestLevel() const override { return lostBefore; }

    // Returns the coins that were paid and the counters afterwards, as "700, fails 0 wins 0".
    std::string Play(int progress, LevelState end, const char* flow = "Main") {
        progression.SetProgress(progress);
        const int held = inventory.GetAmount("Coin");
        LevelSessionData data(id);
        data.SetContext(LevelPlayingContext(flow));
        data.AddCustomData<ILevelInfo>(std::make_shared<GivenLevel>(flow, progress + 1));
        data.AddCustomData<ILevelPlayStateReader>(std::make_shared<EndedAs>(end));
        events.AttemptStarted.Raise(data);
        meanwhile();
        events.FinalResult.Raise(data);
        return Format("{0}, fails {1} wins {2}", inventory.GetAmount("Coin") - held, model.Fails(),
                      model.Wins());
    }

    LevelRewardsConfig config;
    int lostBefore = 0;
    std::function<void()> meanwhile = [] {};
    ILevelSessionEvents events;
    LevelSessionIdContainer id;
    ProgressionInMemory progression;
    GameItemsSystem grants{analytics};
    InventoryGameItems domain{inventory, grants.consumers, grants.amounts, grants.infoProviders};
    VisualRewardItemConverterRegistry converters;
    VisualRewardFactory visualRewards{grants.amounts, converters};
    UserSettingsGetter<State> state{document};
    LevelRewardsModel model{document, state};
    LevelRewardsContextDecisions decisions;
    LevelRewardGetter getter{progression, *this, *this, model};
    LevelRewardsGiver giver{getter, grants.distributor, visualRewards, events,
                            model,  decisions,          document};
};
}  // namespace

TEST_F(PresentsOfLevels, SomeLevelsHaveAFixedPresent) {
    using enum LevelState;
    EXPECT_EQ(Play(4, Failed), "0, fails 1 wins 0");
    lostBefore = 1;
    EXPECT_EQ(Play(4, Completed), "0, fails 1 wins 1") << "only at the first try";
    EXPECT_EQ(giver.LastGivenReward(), nullptr);
    EXPECT_EQ(Play(5, Completed), "700, fails 0 wins 0");
    ASSERT_TRUE(giver.LastGivenReward());
    EXPECT_EQ(giver.LastGivenReward()->items[0].endAmount, 700);
    progression.SetProgress(6);
    EXPECT_FALSE(getter.TryFindReward()) << "the next level doesn't promise it again";
    EXPECT_EQ(Play(6, Abandoned), "0, fails 1 wins 0") << "without a package";
    EXPECT_EQ(Play(5, Completed, "VideoMatchLevel"), "0, fails 1 wins 0");
}

TEST_F(PresentsOfLevels, OtherLevelsPayAfterSeveralWinsOrLosses) {
    using enum LevelState;
    EXPECT_EQ(Play(7, Completed), "0, fails 0 wins 1");
    EXPECT_EQ(Play(8, Completed), "0, fails 0 wins 2") << "too early in the game";
    EXPECT_EQ(Play(9, Completed), "1, fails 0 wins 0");
    EXPECT_EQ(Play(10, Completed), "0, fails 0 wins 1");
    EXPECT_EQ(Play(11, Failed), "0, fails 1 wins 1");
    const auto stored = JsonSerializer::Decode<State>(JsonSerializer::Encode(*state.Get()));
    EXPECT_EQ(stored->fails, 1) << "counting goes on after a restart";
    EXPECT_EQ(stored->wins, 1);
    EXPECT_EQ(Play(11, Failed), "0, fails 1 wins 0") << "the present that was at stake is lost";
    EXPECT_EQ(Play(11, Completed), "3, fails 0 wins 0");
}

TEST_F(PresentsOfLevels, BelongToThePlayedLevelAndAreGrantedOnce) {
    meanwhile = [this] { progression.SetProgress(6); };
    EXPECT_EQ(Play(5, LevelState::Completed), "700, fails 0 wins 0");
    meanwhile = [this] { Inventory::NoteCommonPresent(document, "level 10", {{"Coin", 1}}); };
    model.SetWins(2);
    EXPECT_EQ(Play(9, LevelState::Completed), "0, fails 0 wins 0")
        << "a merge has already granted it";
}

TEST_F(PresentsOfLevels, CountersStopAtTheLargestNumber) {
    constexpr int largestInt = std::numeric_limits<int>::max();
    model.SetWins(largestInt);
    model.SetFails(largestInt);
    Play(0, LevelState::Completed);
    Play(0, LevelState::Failed);
    EXPECT_EQ(model.Wins(), largestInt);
    EXPECT_EQ(model.Fails(), largestInt);
}

TEST(PresentsOfTwoDevices, MergeKeepsTheCounterThatChanged) {
    const State last{2, 6};
    const struct {
        const char* what;
        State local, newest;
        const State* last;
        State merged;
    } cases[] = {{"never synchronized before", {2, 5}, {3, 1}, nullptr, {3, 5}},
                 {"the other device has granted a present", {2, 6}, {0, 0}, &last, {0, 0}},
                 {"this device has granted a present", {0, 0}, {2, 6}, &last, {0, 0}},
                 {"and the other device has lost a level", {0, 0}, {3, 6}, &last, {3, 0}},
                 {"both have won", {2, 7}, {2, 8}, &last, {2, 8}}};
    for (const auto& one : cases) {
        State here = one.local, there = one.newest;
        here.MergeFromOther(one.newest, one.last);
        there.MergeFromOther(one.local, one.last);
        for (const State& state : {here, there}) {
            EXPECT_EQ(state.fails, one.merged.fails) << one.what;
            EXPECT_EQ(state.wins, one.merged.wins) << one.what;
        }
    }
}

namespace {
struct Shells : ILevelRewardsModifiersAffectedItemsProvider {
    std::vector<std::string> AffectedItems() const override { return items; }
    std::vector<std::string> items;
};

struct OnlyDifficulty : ILevelRewardsModifiersCombinedMultiplier {
    explicit OnlyDifficulty(const ILevelRewardsModifiersMultiplierProvider& its)
        : difficulty(its) {}
    int MultiplierRightNow() const override { return difficulty.Multiplier(); }
    int MultiplierInCurrentSession() const override { return difficulty.Multiplier(); }
    int MultiplierInCurrentAttempt() const override { return difficulty.Multiplier(); }
    const ILevelRewardsModifiersMultiplierProvider& difficulty;
};
}  // namespace

TEST(LevelRewardsModifiers, HardLevelsPayMoreOfWhatIsCollected) {
    ILevelSessionEvents events;
    GameItemsModifiersRegistry modifiers;
    LevelRewardsModifiersSystemComposer system(events, modifiers);
    const OnlyDifficulty onlyDifficulty(system.difficultyMultiplier);
    system.combinedMultiplierRegistry.Register(onlyDifficulty);
    Shells shells;
    for (int i = 0; i < 2; ++i) system.affectedItems.Register(shells);
    const auto pay = [&](const char* item) {
        return modifiers.Modify({{"Beach", item}, 7}).amount;
    };
    shells.items = {"Beach.Shell"};
    EXPECT_EQ(pay("Shell"), 7) << "before the first level";
    LevelSessionIdContainer id;
    LevelSessionData data(id);
    const struct {
        const char* difficulty;
        int paid;
    } cases[] = {{"hard", 21}, {"VERYHARD", 35}, {"Normal", 7}, {"any", 7}};
    for (const auto& [difficulty, paid] : cases) {
        data.SetContext(LevelPlayingContext("Main", "", difficulty));
        events.SessionStarted.Raise(data);
        EXPECT_EQ(pay("Shell"), 7) << "a gift in a level " << difficulty;
        events.FinalResult.Raise(data);
        EXPECT_EQ(pay("Shell"), paid) << difficulty;
        EXPECT_EQ(pay("shell"), 7) << difficulty;
        events.RewardsGiven.Raise(data);
        EXPECT_EQ(pay("Shell"), 7) << "a gift after a level " << difficulty;
    }
    data.SetContext(LevelPlayingContext("Main", "", "Hard"));
    events.FinalResult.Raise(data);
    shells.items.clear();
    EXPECT_EQ(pay("Shell"), 7) << "it isn't collected any more";

    system.affectedItemsReminder.SetAffected("Beach.Shell");
    EXPECT_TRUE(system.affectedItemsReminder.IsAffected("Beach.Shell"));
    events.AttemptStarted.Raise(data);
    EXPECT_FALSE(system.affectedItemsReminder.IsAffected("Beach.Shell"));
}
