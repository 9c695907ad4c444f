// Levels pay double rewards for a limited time.
#include "boot/lifecycle/fake_life_cycle.h"
#include "economy/grants/GameItemRegistries.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "foundation/time/fake_calendar.h"
#include "level/end/LevelCompletedRewardData.h"
#include "level/rewards/LevelRewardsModifiers.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "liveops/doublerewards/DoubleRewards.h"
#include "liveops/doublerewards/DoubleRewardsVisuals.h"
#include "persistence/store/TimeTracker.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
struct DoubleRewards : testing::Test {
    DoubleRewards() { FiberCtrl::Begin(); }

    // The factors now, in the session and in the attempt.
    std::string Factors() const {
        const auto& factor = modifiers.combinedMultiplierRegistry.Get();
        return Format("{0} {1} {2}", factor.MultiplierRightNow(),
                      factor.MultiplierInCurrentSession(), factor.MultiplierInCurrentAttempt());
    }
    void Take(int seconds) {
        EXPECT_TRUE(system.consumer.TryConsumeGameItem(
            {DoubleRewardsGameItemConstants::Item, seconds}, ""));
    }

    FakeCalendar calendar{DateTime::On(2026, 5, 7, 12)};
    OpenedStore store;
    FakeLifeCycle life;
    TimeTracker timers{life};
    GameItemConsumerRegistry consumers;
    GameItemInfoProviderRegistry infos;
    GameItemsModifiersRegistry grants;
    ILevelSessionEvents levels;
    LevelRewardsModifiersSystemComposer modifiers{levels, grants};
    DoubleRewardsSystemComposer system{timers,
                                       consumers,
                                       infos,
                                       levels,
                                       modifiers.difficultyMultiplier,
                                       modifiers.combinedMultiplierRegistry};
    LevelSessionIdContainer id;
    LevelSessionData hardLevel{id};
};
}  // namespace

TEST_F(DoubleRewards, ApplyAsTheyWereWhenTheAttemptBegan) {
    hardLevel.SetContext(LevelPlayingContext("Main", "Normal", "Hard"));
    levels.SessionStarted.Raise(hardLevel);
    Take(900);
    EXPECT_EQ(Factors(), "6 3 3");
    levels.AttemptStarted.Raise(hardLevel);
    calendar.now = calendar.now + TimeSpan::FromSeconds(901);
    EXPECT_EQ(Factors(), "3 3 6") << "they last until the end of the attempt";
    levels.SessionEnded.Raise(hardLevel);
    EXPECT_EQ(Factors(), "3 3 3");
}

TEST_F(DoubleRewards, LastLongerWithEachItem) {
    int begun = 0, ended = 0;
    const Connection begins = system.activation.Activated.Connect([&] { ++begun; });
    const Connection ends = system.activation.Deactivated.Connect([&] { ++ended; });
    Take(900);
    calendar.now = calendar.now + TimeSpan::FromSeconds(600);
    Take(900);
    EXPECT_EQ(system.expirableTimer.TimeLeftInSeconds(), 1200);
    Take(std::numeric_limits<int>::max());
    EXPECT_EQ(system.expirableTimer.TimeLeftInSeconds(), std::numeric_limits<int>::max());
    EXPECT_EQ(begun, 3);

    system.expirableTimer.SetTimeLeftInSeconds(0);
    EXPECT_FALSE(system.activation.IsActiveRightNow());
    life.BootWasCompleted();
    calendar.now = calendar.now + TimeSpan::FromSeconds(1);
    FiberCtrl::Step();
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(system.consumer.CanConsumeGameItem({{"DoubleRewards", "Triple"}, 1}));
}

TEST_F(DoubleRewards, CountUpFromHalfTheShownAmount) {
    MainRewardsMergedRewardsHandlerForDoubleRewards handler(modifiers.affectedItemsReminder,
                                                            modifiers.multiplierForCurrentAttempt,
                                                            modifiers.difficultyMultiplier);
    const auto shown = [&] {
        std::vector<LevelCompletedRewardData> rows{
            {"Coin", 31}, {"Normal Red", 31}, {"SpecialEpisodesCurrency", 4}};
        handler.HandleMergedRewards(rows);
        std::string told;
        for (const auto& row : rows) told += Format("{0}x{1} ", row.startAmount, row.multiplier);
        return told;
    };
    levels.AttemptStarted.Raise(hardLevel);
    for (const char* const item : {"Normal Red", "SpecialEpisodes.SpecialEpisodesCurrency"})
        modifiers.affectedItemsReminder.SetAffected(item);
    EXPECT_EQ(shown(), "0x0 31x1 4x1 ");
    Take(900);
    levels.AttemptStarted.Raise(hardLevel);
    for (const char* const item : {"Normal Red", "SpecialEpisodes.SpecialEpisodesCurrency"})
        modifiers.affectedItemsReminder.SetAffected(item);
    EXPECT_EQ(shown(), "0x0 15x2 2x2 ");
}
