/*
 * Pins down how two contexts are compared and how the best entry of a list is picked from those
 * comparisons.
 */
#include "level/session/LevelPlayingContext.h"

#include <gtest/gtest.h>

using enum LevelPlayingContextMatch;

TEST(LevelPlayingContext, IsComparedPartByPart) {
    const LevelPlayingContext hard("Main", "Normal", "Hard"), any;
    EXPECT_EQ(hard.GetFullContextKey(), "main.normal.hard");
    // An empty part fits everything but is not counted, so two given parts yield
    // PartialTwoMatches. One part that differs gives None, even if the other two are equal. The
    // result is the same in both directions.
    const struct {
        LevelPlayingContext other;
        LevelPlayingContextMatch match;
    } cases[] = {{hard, Full},
                 {LevelPlayingContext("main", "normal"), PartialTwoMatches},
                 {LevelPlayingContext("", "", "hard"), PartialOneMatch},
                 {any, PartialNoMatch},
                 {LevelPlayingContext("VideoMatchLevel", "normal", "hard"), None}};
    for (const auto& [other, match] : cases) {
        EXPECT_EQ(hard.GetMatchResult(other), match) << other.GetFullContextKey();
        EXPECT_EQ(other.GetMatchResult(hard), match) << other.GetFullContextKey();
    }
    // Two empty contexts are equal and therefore a full match, not a partial one without matches.
    EXPECT_EQ(any.GetMatchResult(LevelPlayingContext()), Full);

    EXPECT_TRUE(hard.IsFlowContextAFullMatch("MAIN"));
    EXPECT_FALSE(any.IsFlowContextAFullMatch("Any"));
    EXPECT_TRUE(FlowContextMatching::IsMainFlow(LevelPlayingContext("MainEndOfContent")));
    EXPECT_FALSE(FlowContextMatching::IsMainFlow(any));
}

TEST(LevelPlayingContext, TheLastOfTheBestPartialMatchesWins) {
    struct Entry {
        LevelPlayingContext context;
        const LevelPlayingContext& Context() const { return context; }
    };
    const auto best = [](const std::vector<Entry>& entries) {
        const LevelPlayingContext hard("main", "normal", "hard");
        const Entry* const found = LevelPlayingContextUtility::FindBestPartialResult(hard, entries);
        return found ? int(found - entries.data()) : -1;
    };
    const Entry same{LevelPlayingContext("main", "normal", "hard")}, any{LevelPlayingContext()},
        main{LevelPlayingContext("main")}, mainHard{LevelPlayingContext("main", "", "hard")};
    // Two matching parts beat one, wherever the entry stands in the list.
    EXPECT_EQ(best({main, mainHard, main}), 1);
    EXPECT_EQ(best({main, main}), 1);
    // Entries without a single matching part do not replace each other, so here the first is kept,
    // unlike in the tie above.
    EXPECT_EQ(best({any, any}), 0);
    EXPECT_EQ(best({same}), -1);  // callers look for exact matches themselves
}
