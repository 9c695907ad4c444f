// Merges a player's team event from two devices.
#include "cloud/accounts/FakeAccount.h"
#include "social/teamevents/TeamCollectionState.h"

#include <gtest/gtest.h>

namespace {
TeamCollectionState Joined(const char* team, int points, std::vector<int> claimed) {
    TeamCollectionState state;
    state.TeamJoined = team;
    state.TournamentId = "7";
    state.Tier = 1;
    state.UnsubmittedPoints = points;
    state.MilestonesClaimed = std::move(claimed);
    return state;
}

TeamCollectionState Merge(const TeamCollectionState& current, const TeamCollectionState& cloud) {
    TeamCollectionState merged;
    const FakeAccount account;
    TeamCollectionFeatureHandler(account).MergeFeatureInstanceStates(merged, current, cloud);
    return merged;
}

ActivatedFeature RunOn(int day, const TeamCollectionState& state) {
    constexpr int lasts = 3, seconds = 24 * 3600;
    return std::make_shared<ActivatedFeatureInstanceData>(
        StoredFeatureData(std::make_shared<TeamCollectionState>(state),
                          FeatureDataClass::Of<TeamCollectionState>()),
        FeatureInstanceActivationData{
            {.StartUnixTime = day * seconds, .EndUnixTime = (day + lasts) * seconds}});
}
}  // namespace

TEST(TeamCollectionMerge, KeepsProgressOfBothDevices) {
    const TeamCollectionState here = Joined("A", 2, {250}), there = Joined("A", 5, {250, 500});
    const struct {
        TeamCollectionState current, cloud;
        int points;
        std::vector<int> claimed;
        bool hasLeft;
    } cases[] = {{here, there, 5, {250, 500}, false},
                 {here, TeamCollectionState(), 2, {250}, false},  // from before the player joined
                 {TeamCollectionState(), there, 5, {250, 500}, false},
                 {Joined("B", 0, {}), there, 5, {250, 500}, true}};
    for (const auto& [current, cloud, points, claimed, hasLeft] : cases) {
        const TeamCollectionState merged = Merge(current, cloud);
        EXPECT_FALSE(merged.TeamJoined.empty());
        EXPECT_EQ(merged.TournamentId, "7");
        EXPECT_EQ(merged.Tier, 1);
        EXPECT_EQ(merged.UnsubmittedPoints, points);
        EXPECT_EQ(merged.MilestonesClaimed, claimed);
        EXPECT_EQ(merged.PlayerLeftTeam, hasLeft);
    }
}

TEST(TeamCollectionMerge, AccountsTeamReplacesTheGuests) {
    TeamCollectionState guests = Joined("B", 9, {250}), accounts = Joined("A", 2, {500});
    guests.JoinedProfileId = "guest";
    guests.PlayerLeftTeam = true;
    accounts.JoinedProfileId = "ada";
    const TeamCollectionState merged = Merge(guests, accounts);
    EXPECT_EQ(merged.TeamJoined, "A");
    EXPECT_EQ(merged.UnsubmittedPoints, 2);
    EXPECT_EQ(merged.MilestonesClaimed, std::vector{500});
    EXPECT_FALSE(merged.PlayerLeftTeam);
}

// Players who have only joined may join again, because the service still knows their place.
TEST(TeamCollectionMerge, KnowsWhetherAnythingWasWon) {
    TeamCollectionState joined = Joined("A", 0, {}), before = joined;
    joined.HasNoPointsYet = true;  // older versions didn't store this, as in "before"
    const struct {
        TeamCollectionState current, cloud;
        bool hasOnlyJoined;
    } cases[] = {{joined, joined, true},
                 {joined, TeamCollectionState(), true},
                 {TeamCollectionState(), joined, true},
                 {joined, before, false},
                 {TeamCollectionState(), before, false}};
    for (const auto& [current, cloud, hasOnlyJoined] : cases)
        EXPECT_EQ(Merge(current, cloud).HasNoPointsYet, hasOnlyJoined);
}

TEST(TeamCollectionMerge, KeepsTheFurthestSeenProgress) {
    const auto seen = [](int first, int second) {
        TeamCollectionState state;
        state.LastSeenMilestoneProgress = {{250, first}, {500, second}, {1000, 0}};
        return state;
    };
    EXPECT_EQ(Merge(seen(10, 40), seen(10, 30)).LastSeenMilestoneProgress[1].MilestoneProgress, 40);
    EXPECT_EQ(Merge(seen(10, 0), seen(20, 0)).LastSeenMilestoneProgress[0].MilestoneProgress, 20);
}

TEST(TeamCollectionMerge, UnpaidRunWinsOverTheNextOne) {
    const TeamCollectionState open, joined = Joined("A", 0, {});
    FakeAccount account;
    account.LogIn("u1");
    account.profile.Id = "ada";
    TeamCollectionState paid = joined, left = joined, onlyJoined = joined, own = joined,
                        guests = joined;
    own.JoinedProfileId = "ada";
    guests.JoinedProfileId = "guest";
    paid.EndPaid = left.PlayerLeftTeam = onlyJoined.HasNoPointsYet = true;
    const struct {
        TeamCollectionState earlier, later;
        int day;
        bool isLater;
    } cases[] = {{joined, open, 7, false},
                 {joined, joined, 7, false},
                 {joined, open, 35, true},  // it may have been paid
                 {joined, Joined("A", 1, {20}), 7, false},
                 {open, open, 7, true},
                 {paid, open, 7, true},
                 {left, open, 7, true},
                 {onlyJoined, open, 7, false},  // another device may know of points
                 {onlyJoined, onlyJoined, 7, false},
                 {onlyJoined, joined, 7, true},
                 {own, guests, 7, false},
                 {guests, own, 7, true}};
    for (const auto& [earlier, later, day, isLater] : cases) {
        const ActivatedFeature first = RunOn(0, earlier), second = RunOn(day, later);
        const ActivatedFeature& expected = isLater ? second : first;
        const TeamCollectionFeatureHandler handler(account);
        EXPECT_EQ(handler.PickInstance(first, second), expected) << &earlier - &cases[0].earlier;
        EXPECT_EQ(handler.PickInstance(second, first), expected) << &earlier - &cases[0].earlier;
    }
}

// A cancelled run gets an end long ago, so runs are compared by their start.
TEST(TeamCollectionMerge, UnpaidCancelledRunAlsoWins) {
    const ActivatedFeature cancelled = RunOn(30, Joined("A", 0, {})), next = RunOn(31, {});
    const FakeAccount account;
    TeamCollectionFeatureHandler handler(account);
    handler.FeatureRemovedFromDashboard(*cancelled);
    EXPECT_EQ(handler.PickInstance(next, cancelled), cancelled);
}
