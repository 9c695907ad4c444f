/*
 * Follows a win streak through wins, losses, refills and merged saves. The fixture joins the
 * streak to a changeable configuration, a player's progress, stored state and recorded analytics.
 * Play takes one level through the progression, which moves the tier and reports it. Other tests
 * call the streak or the refill directly, and the last two check the merging of state and the
 * filtering of rewards without the fixture.
 */
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryManager.h"
#include "economy/items/OwnedItems.h"
#include "level/next/GivenLevel.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/LevelSessionData.h"
#include "level/streak/WinStreak.h"
#include "level/streak/WinStreakFlow.h"
#include "level/streak/WinStreakProgression.h"

#include <gtest/gtest.h>

namespace {
TierRewards Brings(const char* item) { return {{{item, 1}}}; }

// Each call to Get copies the values. A test can therefore change them at any time, and a
// configuration fetched earlier stays as it was.
struct GivenStreakConfig : IConfigGetter<WinStreakConfig> {
    std::shared_ptr<const WinStreakConfig> Get() const override {
        return std::make_shared<WinStreakConfig>(values);
    }
    WinStreakConfig values{
        .featureEnabled = true,
        .unlocksAtMainProgression = 9,
        .tiers = {Brings("BoosterRocket"), Brings("BoosterBomb"), Brings("BoosterMagic")},
        .refillCost = 900};
};

// A player who has got just far enough for the streak.
struct WinStreakTest : testing::Test, OwnedItems {
    // The base is built before the members, so the section for the streak's state is there when
    // the streak receives the document.
    WinStreakTest()
        : OwnedItems([](SettingsSections& sections) {
              sections.Add<WinStreakPersistableState>("winStreak", Table::Private);
          }) {
        progress.SetProgress(9);
    }

    void Play(bool wins, const char* context = "Main") {
        // The level follows the player's progress, here 9 + 1 = 10. Playing doesn't advance the
        // progress itself.
        const GivenLevel level(context, progress.GetProgress() + 1);
        // Reset comes before the result and drops the tier to 0 for a main level. The progression
        // remembers the tier reached before, so a win after tier 1 still leads to 2.
        progression.Reset(level);
        EXPECT_TRUE(streak.CurrentTier() == 0 || level.context.FlowContext() != "main");
        if (wins)
            progression.ProgressBasedOnLastReachedTier(level);
        else
            progression.NotifyOnLostProgression(level);
    }

    // Members are built from those above them, so their order must stay. The rewards read the
    // tiers here, before a test can change the configuration.
    GivenStreakConfig config;
    ProgressionInMemory progress;
    WinStreakTierRewards rewards{config};
    WinStreakAvailability availability{progress, config};
    WinStreak streak{config, rewards, availability, document};
    InventoryManager manager{inventory};
    WinStreakRefill refill{streak, manager, config};
    LevelSessionIdContainer session;
    RecordingAnalytics heard{AddWinStreakEvents};
    WinStreakAnalytics reporter{session, progress, streak, heard};
    WinStreakProgression progression{streak, reporter};
};
}  // namespace

TEST_F(WinStreakTest, GrowsWithEachWinAndEndsWithALoss) {
    // The rows build on each other. A loss outside the main levels changes nothing, a win at the
    // top reports tier 3 again, and a second loss in a row has nothing left to lose.
    const struct {
        bool wins;
        const char* context;
        int tier;
        const char *event, *reached;
    } levels[] = {
        {true, "Main", 1, "winStreakTierReached", "TierReached=1 "},
        {true, "MainEndOfContent", 2, "winStreakTierReached", "TierReached=2 "},
        {false, "VideoMatchLevel", 2, "", ""},
        {true, "Main", 3, "winStreakTierReached", "TierReached=3 "},
        {true, "EocAttemptsTournament", 3, "winStreakTierReached", "TierReached=3 "},
        {false, "Main", 0, "winStreakTierLost", "TierReached=3 "},
        {false, "Main", 0, "", ""},
    };
    for (const auto& level : levels) {
        Play(level.wins, level.context);
        EXPECT_EQ(streak.CurrentTier(), level.tier);
        const std::string told = heard.Text();
        // With no event the text is empty, find returns npos, and substr yields the expected empty
        // name.
        EXPECT_EQ(told.substr(0, told.find(' ')), level.event);
        EXPECT_NE(told.find(level.reached), told.npos) << told;
    }
}

TEST_F(WinStreakTest, BeginsWhereTheConfigurationSays) {
    // The streak unlocks at progress 9, so 8 is the one value that announces it for the next
    // level.
    const struct {
        bool isOn;
        int progress;
        bool isAvailable, isNext;
    } cases[] = {{true, 7, false, false},
                 {true, 8, false, true},
                 {true, 9, true, false},
                 {false, 9, false, false}};
    for (const auto& c : cases) {
        config.values.featureEnabled = c.isOn;
        progress.SetProgress(c.progress);
        EXPECT_EQ(streak.IsAvailable(), c.isAvailable);
        EXPECT_EQ(availability.WillActivateAtNextLevel(), c.isNext);
        streak.SetTier(2);
        // While the streak is unavailable, it shows tier 0 whatever was set.
        EXPECT_EQ(streak.CurrentTier(), c.isAvailable ? 2 : 0);
        streak.Reset();
    }
    EXPECT_EQ(availability.GetUnlockLevelHumanReadable(), 10);
}

TEST_F(WinStreakTest, KeepsTheTiersFromTheStart) {
    // The rewards already hold their three tiers, so clearing the configuration must not lower the
    // maximum.
    config.values.tiers.clear();
    EXPECT_EQ(streak.MaxTier(), 3);
    // Values outside 0 to 3 are clamped: -1 becomes 0, and 7 becomes 3.
    for (const auto& [wanted, tier] : {std::pair(-1, 0), {2, 2}, {7, 3}}) {
        streak.SetTier(wanted);
        EXPECT_EQ(streak.CurrentTier(), tier);
    }
    EXPECT_EQ(streak.LastTier(), 2);
    // At the top an increment does nothing. If it counted as a change, LastTier would become 3.
    streak.TierIncrement();
    EXPECT_EQ(streak.LastTier(), 2) << "nothing has changed";
    for (const int tier : {-1, 0, 4}) EXPECT_TRUE(streak.GetTierRewards(tier).IsEmpty());

    // These rewards are built after the clearing and have no tiers. The second streak shares the
    // document with the first, so it is reset before use.
    const WinStreakTierRewards none(config);
    WinStreak without(config, none, availability, document);
    without.Reset();
    without.TierIncrement();
    EXPECT_EQ(without.CurrentTier(), 0);
    EXPECT_EQ(without.GetMaxAvailableTier(), 0);
}

TEST_F(WinStreakTest, RefillChargesCoinsOnlyIfItSucceeds) {
    using enum WinSreakRefillResult;
    const struct {
        bool isOn;
        int tier, coins;
        WinSreakRefillResult result;
        int coinsLeft, tierAfter;
    } cases[] = {{false, 0, 900, AlreadyProgressed, 900, 0},
                 {true, 1, 900, AlreadyProgressed, 900, 1},
                 {true, 0, 899, LackOfFunds, 899, 0},
                 {true, 0, 900, Succeeded, 0, 2}};
    for (const auto& c : cases) {
        // The feature is on while the tier is set and takes the case's value afterwards, so each
        // tier is set under the same conditions.
        config.values.featureEnabled = true;
        streak.SetTier(c.tier);
        config.values.featureEnabled = c.isOn;
        inventory.Set(InventoryItem::Coin, c.coins, {});
        // 899 coins are one too few and stay untouched, while exactly 900 are enough and leave 0.
        EXPECT_EQ(refill.TryRefill(), c.result);
        EXPECT_EQ(inventory.GetAmount(InventoryItem::Coin), c.coinsLeft);
        EXPECT_EQ(streak.CurrentTier(), c.tierAfter);
    }
}

TEST(WinStreakMerge, TheCloudNeverChangesTheTier) {
    const WinStreakPersistableState seen{3, true}, unseen{2, false};
    for (const auto& [newest, last, knows] :
         {std::tuple(seen, &unseen, true), {unseen, &seen, true}, {unseen, &unseen, false}}) {
        WinStreakPersistableState own{1, true};
        // The own tier stays 1 against 3 or 2. The flag is true if either argument has it; the own
        // flag doesn't count, as the third case shows.
        own.MergeFromOther(newest, last);
        EXPECT_EQ(own.currentTier, 1);
        EXPECT_EQ(own.hasSeenWinStreakInfo, knows);
    }
}

TEST(WinStreakDelivery, LeavesOutItemsThatBoardsDoNotSupport) {
    const auto come = DeliverableBoosters(
        {{{"Nonsense", 1}, {"BoosterBomb", 2}, {"BoosterRocket", 0}, {"BoosterMissile", 1}}});
    // This must stop the test on a wrong size, because the next lines index both elements. The
    // unknown item and the one with amount 0 are dropped, and the rest keep their order.
    ASSERT_EQ(come.size(), 2u);
    EXPECT_EQ(come[0].itemId, "BoosterBomb");
    EXPECT_EQ(come[1].itemId, "BoosterMissile");
}
