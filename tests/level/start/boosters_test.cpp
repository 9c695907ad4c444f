/*
 * Checks boosters through a system built on an in-memory inventory and a calendar that moves only
 * when told to. Items enter through the inventory or the token interface, and the results are read
 * back from booster definitions, stored items or the analytics text. The fixture's parts share one
 * inventory, so a change made through one of them shows in the others. The last test needs none of
 * this and drives a selection model alone.
 */
#include "economy/items/InventoryItem.h"
#include "economy/times/RunningTime.h"
#include "level/next/GivenLevel.h"
#include "level/start/BoosterMapping.h"
#include "level/start/BoosterSelectionModel.h"
#include "level/start/BoostersSystem.h"

#include <gtest/gtest.h>

namespace {
// The order of the members matters: the system is built from time.unlimited, and the two
// references bind to members of the system.
struct BoostersTest : testing::Test, OwnedItems {
    SteppedCalendar calendar;
    RunningTime time{*this};
    BoostersSystem system{inventory, time.unlimited};
    IBoosterFreeTokens& tokens = system.boostersFreeTokens;
    IBoosterModel& boosters = system.boosters;
};
}  // namespace

TEST_F(BoostersTest, UnlimitedItemsBecomeTime) {
    inventory.Add("BoosterRocket_Unlimited", 60, "Gift");
    EXPECT_EQ(inventory.GetAmount("BoosterRocket_Unlimited"), 0);
    EXPECT_TRUE(analytics.Text().ends_with("TotalTimeUnlimited=60 ShopItemProduct=Gift\n"));
    // The pointer is kept while the calendar moves, so HasUnlimited has to answer for the present
    // moment. After 59 of the 60 units the time still runs, and one more ends it.
    const IBoosterDefinition* const rocket = boosters.GetBoosterDefinition("BoosterRocket");
    calendar.Pass(59);
    EXPECT_TRUE(rocket->HasUnlimited());
    EXPECT_FALSE(boosters.GetBoosterDefinition("BoosterBomb")->HasUnlimited());
    calendar.Pass(1);
    EXPECT_FALSE(rocket->HasUnlimited());

    inventory.Add("BoosterRocket", 3, "Gift");  // this item isn't unlimited
    // An amount of 0 must not start a timer.
    inventory.Add("UnlimitedLives", 0, "Gift");
    EXPECT_EQ(rocket->GetAmountInInventory(), 3);
    EXPECT_FALSE(time.timers.HasTimer("UnlimitedLives_TimeStamp"));
}

// Also checks each booster's item. Only pregame boosters are pieces on the board.
TEST_F(BoostersTest, ComeInTheOrderOfTheirLevels) {
    int last = 0;
    for (const auto& booster : boosters.Boosters()) {
        const BoosterMetaData& data = booster->MetaData();
        EXPECT_TRUE(inventory.DoesItemExist(data.id)) << data.id;
        EXPECT_EQ(data.shopItemIdentifier, "ShopItem" + data.id);
        EXPECT_EQ(data.preGame, !BoosterMapping::GetPieceIdFromItem(data.id).empty()) << data.id;
        // Equal unlock levels may follow each other; only a step down fails.
        EXPECT_GE(data.unlockAtLevelIndex, last) << data.id;
        EXPECT_FALSE(data.deactivedSprite.empty()) << data.id;
        last = data.unlockAtLevelIndex;
        // Each booster gets a token, but only pregame boosters may report one.
        tokens.AddTokens(data.id, 1, "");
        EXPECT_EQ(booster->HasFreeToken(), data.preGame) << data.id;
    }
    EXPECT_EQ(boosters.GetBoosterDefinition("BoosterMissile"), nullptr);
}

TEST_F(BoostersTest, TokensAreSpentOneByOne) {
    using Tokens = IBoosterFreeTokens::Tokens;
    tokens.AddTokensForAllOfType(Tokens::PreGame, 2, "Gift");
    EXPECT_TRUE(tokens.HasAnyOfType(Tokens::PreGame));
    EXPECT_FALSE(tokens.HasAnyOfType(Tokens::InGame));
    EXPECT_TRUE(tokens.TrySpendToken("BoosterBomb", "Level"));
    EXPECT_TRUE(tokens.TrySpendToken("BoosterBomb", "Level"));
    EXPECT_FALSE(tokens.TrySpendToken("BoosterBomb", "Level"));
    // A token is an inventory item whose id ends in "_Free". Setting it directly gives a token to
    // a booster without a definition: spending is refused, yet HasToken still sees it.
    inventory.Set("BoosterMissile_Free", 1, "Gift");
    EXPECT_FALSE(tokens.TrySpendToken("BoosterMissile", "Level")) << "the game doesn't offer it";
    EXPECT_TRUE(tokens.HasToken("BoosterMissile"));
    tokens.RemoveAllTokensForType(Tokens::PreGame, "End");
    EXPECT_FALSE(tokens.HasAnyOfType(Tokens::PreGame));
}

TEST_F(BoostersTest, SeventhMainLevelGrantsFreeBoosters) {
    // Each of these misses by one property: the number before, the number after, or the right
    // number in another context.
    for (const GivenLevel& level :
         {GivenLevel("Main", 6), GivenLevel("Main", 8), GivenLevel("VideoMatchLevel", 7)})
        tokens.HandleTokensBasedOnPlayFlowInfo(level);
    EXPECT_TRUE(state.Get()->items.empty());
    // The grant consists of ordinary items, without the "_Free" ending, and the whole map is
    // compared, so an extra item would fail too.
    tokens.HandleTokensBasedOnPlayFlowInfo(GivenLevel("Main", 7));
    EXPECT_EQ(state.Get()->items,
              (std::map<std::string, int>{
                  {"BoosterBomb", 3}, {"BoosterMagic", 3}, {"BoosterRocket", 3}}));
}

TEST_F(BoostersTest, HavePrices) {
    // Names are case-sensitive: "boosterRocket" costs 3900, not the 900 of "BoosterRocket".
    const std::pair<const char*, int> cases[] = {{"BoosterRocket", 900},
                                                 {"BoosterBomb", 1300},
                                                 {"BoosterClearSingle", 1900},
                                                 {"BoosterClearHorizontal", 3900},
                                                 {"boosterRocket", 3900}};
    for (const auto& [booster, coins] : cases) EXPECT_EQ(system.costs.GetCost(booster), coins);
}

TEST(BoosterSelection, ReportsEachNewSelection) {
    BoosterSelectionModel selection;
    int told = 0;
    const Connection marked = selection.BoosterSelected.Connect([&] { ++told; });
    for (const char* const booster : {"BoosterBomb", "BoosterBomb", "BoosterMagic"})
        selection.Select(booster);
    selection.Unselect("BoosterMagic");
    EXPECT_EQ(selection.Selected(), std::set<std::string>{"BoosterBomb"});
    selection.ClearAll();
    EXPECT_FALSE(selection.IsSelected("BoosterBomb"));
    // The count is read once, so it covers the three selections, the removal and the clearing
    // together.
    EXPECT_EQ(told, 3);
}
