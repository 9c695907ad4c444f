// Tests who competes with whom, and that prizes are kept for their players.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/TournamentRecords.h"
#include "engine/files/roots.h"
#include "subject_alone.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

void AddCalendar(Subject&);
void AddProfiles(Subject&);
void AddTournaments(Subject&);

namespace {
constexpr std::int64_t minute = 60;
constexpr auto type = "magic-tournament";

// Must be constructed before the subjects, because these read the path when they are added.
struct OwnContent {
    OwnContent() { fileRoots.content = SOURCE_FOLDER "/content"; }
};

struct TournamentsTest : OwnContent, testing::Test {
    TournamentsTest() { Begin(); }
    void Begin(const char* length = "60") {
        service.Do("ada", "Begin",
                   std::string(type) + " 172800 {\"TournamentDurationMinutes\": " + length + "}");
        run = service.Data().Query("SELECT id FROM begun_runs ORDER BY rowid DESC")[0][0].Text();
    }
    void AddPlayers(std::initializer_list<const char*> players) {
        for (const char* const player : players)
            service.Data().Execute("INSERT INTO profiles (id, name, country) VALUES (?, ?, 'GB')",
                                   player, player);
    }

    static Json Total(int points) {
        return Json::Table({{"stages", Json::List({Json::Table({{"score", points}})})}});
    }
    auto Join(const char* player, int points = 0) {
        return service.Ask(player, Endpoints::GenericTournamentProfileJoin,
                           {{run}, Json::Table({}), Total(points)});
    }
    auto Submit(const char* player, int points) {
        return service.Ask(player, Endpoints::GenericTournamentProfileSubmit,
                           {{run}, Total(points)});
    }
    auto Status(const char* player) {
        return service.Ask(player, Endpoints::GenericTournamentProfileStatus, {run});
    }
    int Present(const char* player) {
        return int(service.Ask(player, Endpoints::GenericTournamentProfilePresent, {run})
                       .result.PresentResult);
    }
    // The scores of each competitor's stages.
    static std::vector<std::vector<int>> Stages(const GenericTournamentProfileStatusResult& told) {
        std::vector<std::vector<int>> all;
        for (const auto& entry : told.Competitors->Entries) {
            all.emplace_back();
            for (const Json& stage : entry.Score.Find("stages")->Items())
                all.back().push_back(int(stage.Find("score")->Integer()));
        }
        return all;
    }

    SubjectAlone service{AddTournaments, AddCalendar, AddProfiles};
    std::string run;
};
}  // namespace

TEST_F(TournamentsTest, GroupsAcceptPlayersForFiveMinutesAndEndTogether) {
    AddPlayers({"ada", "ben", "cleo"});
    const auto first = Join("ada").result;
    EXPECT_EQ(first.EndAt, service.now + 60 * minute);
    EXPECT_GT(first.Entry->TournamentId, std::int64_t(1) << 32);
    service.now += 4 * minute;
    const auto second = Join("ben").result;
    EXPECT_EQ(second.EndAt, first.EndAt);
    EXPECT_EQ(second.Entry->TournamentId, first.Entry->TournamentId);
    EXPECT_EQ(Join("ada").result.Entry->TournamentId, first.Entry->TournamentId) << "joining again";
    service.now += 2 * minute;
    EXPECT_NE(Join("cleo").result.Entry->TournamentId, first.Entry->TournamentId);

    service.now = first.EndAt;
    EXPECT_EQ(Join("ada", 900).result.Entry->TournamentId, first.Entry->TournamentId)
        << "there is a prize to collect";
    EXPECT_EQ(Stages(Status("ada").result)[0].back(), 0);
    Present("ada");
    EXPECT_NE(Join("ada").result.Entry->TournamentId, first.Entry->TournamentId) << "a retry";
}

TEST_F(TournamentsTest, RealPlayersFillTheGroupBeforeSimulatedOnes) {
    AddPlayers({"ada", "ben"});
    Join("ben");
    Join("ada");
    const auto told = Status("ada").result;
    ASSERT_EQ(told.Competitors->Entries.size(), 5u);
    EXPECT_EQ(told.Competitors->Profiles->size(), 5u);
    EXPECT_EQ(told.Competitors->Entries[0].Profile, "ada");
    EXPECT_EQ(told.Competitors->Entries[1].Profile, "ben");
    const auto stages = Stages(told);
    for (std::size_t i = 2; i < 5; ++i) {
        EXPECT_GT(stages[i].size(), 1u) << "only people who are playing are added";
        EXPECT_TRUE(std::ranges::is_sorted(stages[i]));
        EXPECT_LE(stages[i].back(), 120);
    }
}

TEST_F(TournamentsTest, OnlyHigherTotalsAddAStage) {
    AddPlayers({"ada"});
    Join("ada", 12);
    for (const int total : {30, 30, 20, 45}) EXPECT_EQ(Submit("ada", total).returnCode, 0);
    EXPECT_EQ(Stages(Status("ada").result)[0], (std::vector{12, 30, 45}));
    EXPECT_EQ(service.Do("ada", "Rival", "magic-tournament 999"), "");
    const std::string standings = service.Do("ada", "Standings", type);
    EXPECT_TRUE(standings.starts_with("999 ")) << standings;
    EXPECT_TRUE(standings.contains("\n45 ada")) << standings;
}

TEST_F(TournamentsTest, InvalidRequestsReturnTheRightError) {
    AddPlayers({"ada", "ben"});
    EXPECT_EQ(Join("").returnCode, ReturnCode::ProfileMissing);
    EXPECT_EQ(Submit("ada", 5).why, "Could not find tournament entry for device/user");
    EXPECT_EQ(Status("ada").returnCode, ReturnCode::InvalidOrMissingDataInBody);
    EXPECT_EQ(Present("ada"), -1);
    const auto ends = Join("ada").result.EndAt;
    service.now = ends + 86400;
    EXPECT_EQ(Submit("ada", 5).why, "Tournament has ended");
    service.now += 86400;
    EXPECT_EQ(Join("ben").why, "No tournament is currently running");
}

TEST_F(TournamentsTest, UnclaimedPrizesAreKept) {
    AddPlayers({"ada"});
    const auto ends = Join("ada", 7).result.EndAt;
    EXPECT_EQ(Present("ada"), 0);
    service.now = ends + 365 * 86400;
    AddPlayers({"ben"});
    const std::string waiting = run;
    Begin();
    Join("ben");
    run = waiting;
    const auto unclaimed = service.Ask("ada", Endpoints::GenericTournamentProfileGetPastUnclaimed,
                                       {std::string(type)});
    EXPECT_EQ(unclaimed.result.FeatureId, run);
    EXPECT_EQ(Present("ada"), 1);
    EXPECT_EQ(Present("ada"), 2) << "the first answer may have been lost";
}

// Points that were won in time may arrive up to a day late. Nothing changes for players who have
// already seen the result.
TEST_F(TournamentsTest, LatePointsCountUntilTheirPlayerHasSeenTheEnd) {
    AddPlayers({"ada", "ben"});
    Join("ben", 400);
    service.now = Join("ada", 7).result.EndAt + minute;
    EXPECT_EQ(Present("ben"), 1);
    EXPECT_EQ(Submit("ada", 900).returnCode, 0);
    EXPECT_EQ(Present("ada"), 1);
    EXPECT_EQ(Submit("ada", 1000).why, "Tournament has ended");
    EXPECT_EQ(Stages(Status("ada").result)[0].back(), 900);
    const auto toldToBen = Status("ben").result;
    EXPECT_EQ(toldToBen.Competitors->Entries.at(1).Profile, "ada");
    EXPECT_EQ(Stages(toldToBen)[1].back(), 7) << "Ben stays first";
}

TEST_F(TournamentsTest, SettingTheClockBackDoesntExtendATournament) {
    AddPlayers({"ada"});
    service.now += 60 * minute;
    const auto ends = Join("ada").result.EndAt;
    service.now += 50 * minute;
    Status("ada");
    service.now -= 45 * minute;
    EXPECT_EQ(Status("ada").result.EndAt, ends - 45 * minute);
    service.now += 11 * minute;
    EXPECT_EQ(Present("ada"), 1);
    service.now -= 30 * minute;
    Join("ada");
    EXPECT_EQ(Submit("ada", 5).why, "") << "a retry counts";
}

TEST_F(TournamentsTest, SettingTheClockBackDoesntMoveTheEndOfARun) {
    AddPlayers({"ada"});
    service.Do("ada", "Begin", "end-of-content-tournament 432000");
    run = service.Data().Query("SELECT id FROM begun_runs ORDER BY rowid DESC")[0][0].Text();
    const auto ends = Join("ada").result.EndAt;
    service.now += 2 * 86400;
    Status("ada");
    service.now -= 2 * 86400;
    EXPECT_EQ(Status("ada").result.EndAt, ends);
}

// With fifteen levels in five days, a player is in the middle; with seventy-five, among the first.
TEST_F(TournamentsTest, FiveDayTournamentFillsWithFiftyPlayers) {
    constexpr int ofLevel = 85;
    constexpr auto thimble = "end-of-content-tournament";
    const auto points = [](int total) { return Json::Table({{"pieces", total}}); };
    for (int week = 0; week < 5; ++week) {
        AddPlayers({"ada", "ben"});
        service.now += 7 * 86400 + week * 3600;
        service.Do("ada", "Begin", std::string(thimble) + " 432000");
        run = service.Data().Query("SELECT id FROM begun_runs ORDER BY rowid DESC")[0][0].Text();
        const auto join = [&](const char* player, int total) {
            return service
                .Ask(player, Endpoints::GenericTournamentProfileJoin,
                     {{run}, Json::Table({}), points(total)})
                .result;
        };
        EXPECT_EQ(join("ada", 0).EndAt, service.now + 432000);
        service.now += 431999;
        const auto place = [&](int levels) {
            int before = 1;
            for (const auto& entry : Status("ada").result.Competitors->Entries)
                before += entry.Score.Find("pieces")->Integer() > levels * ofLevel;
            return before;
        };
        EXPECT_GT(place(15), 15);
        EXPECT_LT(place(15), 36);
        EXPECT_LE(place(75), 3);

        const std::string alone = service.Do("ada", "Standings", thimble);
        const std::string weakest = alone.substr(alone.rfind('\n', alone.rfind('\n') - 1) + 1);
        join("ben", 1);
        EXPECT_EQ(Status("ada").result.Competitors->Entries.size(), 50u);
        EXPECT_FALSE(service.Do("ada", "Standings", thimble)
                         .contains(weakest.substr(0, weakest.find('\n'))));
        service.Data().Execute("DELETE FROM profiles");
    }
}

TEST_F(TournamentsTest, NamesAndFacesOnABoardAreUnique) {
    service.Data().Execute(
        "INSERT INTO profiles (id, name, country, avatar) VALUES ('ada', 'Greta', 'GB', "
        "'{\"type\": \"game\", \"value\": \"tailor\"}')");
    for (int i = 0; i < 60; ++i, service.now += 3 * 3600) {
        Begin();
        std::set<std::string> names, faces;
        const auto board = Join("ada").result;
        for (const ProfileDTO& one : *board.Competitors->Profiles) {
            names.insert(one.UserName);
            faces.insert(one.Avatar->Value.value_or(""));
        }
        EXPECT_EQ(names.size(), 5u);
        EXPECT_EQ(faces.size(), 5u);
    }
}
