#include "social/teamevents/TeamCollectionStandings.h"

#include <gtest/gtest.h>

// The player's next total is based on these points.
TEST(TeamCollectionStandings, PointsOfMembersAreWholeAndCanBeAddedUp) {
    const std::pair<Json, int> cases[] = {
        {17.9, 17}, {40, 40}, {-3, 0}, {1e300, 10'000'000}, {"many", 0}};
    for (const auto& [points, expected] : cases)
        EXPECT_EQ(TeamCollectionEntryFactory()
                      .BuildLeaderboardEntryFromResponseEntry(
                          {"ada", Json::Table({{"points", points}})}, {}, nullptr)
                      .Score,
                  expected);
}
