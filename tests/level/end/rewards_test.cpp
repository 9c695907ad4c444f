/*
 * Checks which registered rewards a level gets for its context. A full match is preferred, so the
 * Hard Bonus level in Main gets "Life" although the other two entries fit as well. Without one, an
 * entry that names only some of the parts is used if partial matches are accepted.
 */
#include "level/end/LevelCompletedRewards.h"

#include <gtest/gtest.h>

TEST(LevelCompletedRewards, BelongToAKindOfLevel) {
    LevelCompletedRewards rewards;
    const auto add = [&](LevelPlayingContext context, std::string item) {
        rewards.RegisterRewards({std::move(context), {{std::move(item), 1}}, {}});
    };
    add(LevelPlayingContext("Main"), "star");
    add(LevelPlayingContext("", "", "Hard"), "Coin");
    add(LevelPlayingContext("Main", "Bonus", "Hard"), "Life");
    // The Normal Hard level in Main fits both "star" and "Coin", and the entry for its difficulty
    // is the one found.
    const struct {
        LevelPlayingContext context;
        bool acceptsPartialMatches;
        const char* item;
    } cases[] = {{LevelPlayingContext("Main", "Bonus", "Hard"), true, "Life"},
                 {LevelPlayingContext("Main", "Normal", "Hard"), true, "Coin"},
                 {LevelPlayingContext("Main", "Normal", "Hard"), false, ""},
                 {LevelPlayingContext("Other", "Normal", "Normal"), true, ""}};
    for (const auto& [context, acceptsPartialMatches, item] : cases) {
        const auto found = rewards.FindRewards(context, acceptsPartialMatches);
        EXPECT_EQ(found.empty() ? "" : found[0].item, item) << context.GetFullContextKey();
        EXPECT_TRUE(rewards.FindMultipliers(context, acceptsPartialMatches).empty());
    }
}
