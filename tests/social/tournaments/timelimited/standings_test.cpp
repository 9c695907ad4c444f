// Tests who is in the standings of a short tournament, and with how many points.
#include "cloud/profiles/IProfileAvatars.h"
#include "cloud/profiles/RandomNames.h"
#include "level/next/IMainProgressionModel.h"
#include "social/tournaments/timelimited/TimeLimitedTournamentLeaderboards.h"

#include <gtest/gtest.h>
#include <set>

using namespace tournaments;

namespace {
struct Rules : ITimeLimitedTournamentFakePlayerScoreCalculationParams {
    Rules(int playersAhead, int until) : count(playersAhead), threshold(until) {}
    int FakePlayersWinningCount() const override { return count; }
    int FakePlayersWinningScoreThreshold() const override { return threshold; }
    const int count, threshold;
};

struct Clock : ITimeLimitedTournamentFeatureDataRetriever {
    std::string FeatureID() const override { return ""; }
    std::string TournamentBucketID() const override { return ""; }
    bool HasActiveFeature() const override { return true; }
    std::optional<FeatureData> GetFeatureData() const override { return {}; }
    std::shared_ptr<TimeLimitedTournamentInstanceCustomData> GetCommonInstanceCustomData()
        const override {
        return {};
    }
    double FeatureEndTime() const override { return 0; }
    void SetFeatureEndTime(double) override {}
    std::int64_t Now() const override { return now; }
    bool HasNoPrizeFor(const std::string&) const override { return true; }
    std::int64_t now = 0;
};

TournamentStages StagesWith(std::vector<int> scores) {
    TournamentStages stages;
    for (const int score : scores) stages.push_back({.score = score});
    return stages;
}
}  // namespace

// A few made-up players stay just ahead until the player has passed the threshold, so that there's
// somebody to catch up with.
TEST(TimeLimitedStandings, MadeUpPlayersFollowThePlayerUpToTheThreshold) {
    const Rules rules(3, 1000);
    const struct {
        int playerScore;
        std::vector<int> expected;
    } cases[] = {{400, {405, 406, 407, 263, 214}},
                 {1200, {1160, 1161, 1112, 1063, 1014}},
                 {999, {1001, 1001, 1001, 862, 813}},
                 {0, {5, 6, 7, 0, 0}}};
    for (const auto& c : cases)
        for (int i = 0; i < int(c.expected.size()); ++i)
            EXPECT_EQ(FakePlayerScore(rules, i, 10, c.playerScore), c.expected[std::size_t(i)])
                << c.playerScore << ' ' << i;
    for (const int threshold : {0, 5, 19})
        EXPECT_GE(FakePlayerScore(Rules(2, threshold), 1, -7, 30), threshold + 1)
            << "odd values must not cause a crash";
}

TEST(TimeLimitedStandings, SimulatedScoresGrowOverTheWholeRun) {
    Clock clock;
    TimeLimitedTournamentLeaderboardEntryFactory entries(clock);
    entries.Initialize(3600, 60);
    const TournamentStages five = StagesWith({0, 10, 20, 30, 40});
    const std::pair<int, int> cases[] = {{0, 0},     {449, 0},   {451, 10},  {1349, 10},
                                         {1351, 20}, {3149, 30}, {3151, 40}, {9999, 40}};
    for (const auto& [now, expected] : cases) {
        clock.now = now;
        EXPECT_EQ(entries.GetCurrentScore(five, EntryType::OtherUser), expected) << now;
        EXPECT_EQ(entries.GetCurrentScore(five, EntryType::LocalUserSubmitted), 40);
    }
    clock.now = 0;
    EXPECT_EQ(entries.GetCurrentScore({}, EntryType::OtherUser), 0);
    entries.Initialize(3600, 0);
    EXPECT_EQ(entries.GetCurrentScore(five, EntryType::OtherUser), 40) << "the run has no duration";
}

TEST(TimeLimitedStandings, PlayersWithoutPointsHaveNoRank) {
    LeaderboardEntries entries;
    for (const int score : {9, 9, 9, 0})
        entries.emplace_back("", score, EntryType::OtherUser, nullptr);
    TimeLimitedTournamentRankResolver().CalculateRanks(entries);
    std::vector<int> ranks;
    for (const TournamentLeaderboardEntry& entry : entries) ranks.push_back(entry.Rank);
    EXPECT_EQ(ranks, (std::vector{1, 2, 3, 0}));
}

TEST(TimeLimitedStandings, MadeUpPlayersHaveNamesAndFacesOfTheirOwn) {
    struct : IMainProgressionModel {
        int GetProgress() const override { return 0; }
    } progression;
    struct : IProfileAvatars {
        std::vector<const AvatarSprite*> GetAllAvatarSprites() const override {
            std::vector<const AvatarSprite*> all;
            for (const AvatarSprite& one : sprites) all.push_back(&one);
            return all;
        }
        std::vector<const AvatarFrame*> GetAllAvatarFrames() const override { return {}; }
        std::vector<AvatarSprite> sprites;
    } avatars;
    for (const char* const id : {"f1", "f2", "f3", "f4", "m1", "m2", "m3", "m4"})
        avatars.sprites.push_back({.id = id, .gender = std::string(id, 1)});
    const Rules rules(3, 1000);
    const RandomNamesProvider names;
    TimeLimitedTournamentFakePlayerGenerator players(progression, rules, avatars, names);
    for (int run = 0; run < 300; ++run) {
        players.Initialize(std::to_string(run));
        LeaderboardEntries board;
        std::set<std::string> seen;
        for (int i = 0; i < 4; ++i) {
            board.push_back(players.CreateFakePlayerLeaderboardEntry(i, {}, board, 0));
            const ILeaderboardUser& user = *board.back().LeaderboardUser;
            seen.insert({user.Name(), user.Avatar().Id});
            EXPECT_FALSE(user.Name() == "Vanessa" && user.Avatar().Id.starts_with('m'));
        }
        EXPECT_EQ(seen.size(), 8u) << run;
    }
}
