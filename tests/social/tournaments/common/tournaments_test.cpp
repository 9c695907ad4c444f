// What all tournaments share: requests, standings, prizes and goals.
#include "analytics/events/RecordingAnalytics.h"
#include "cloud/accounts/DeviceState.h"
#include "cloud/accounts/FakeAccount.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/SharedRecords.h"
#include "cloud/requests/faked_service.h"
#include "engine/files/roots.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "foundation/time/fake_calendar.h"
#include "liveops/features/IFeatureTypeHandler.h"
#include "social/tournaments/common/GoalsVisual.h"
#include "social/tournaments/common/TournamentEvents.h"
#include "social/tournaments/common/TournamentFeature.h"
#include "social/tournaments/common/TournamentGoals.h"
#include "social/tournaments/common/TournamentLeaderboard.h"
#include "social/tournaments/common/TournamentRequests.h"
#include "social/tournaments/common/TournamentStatusCache.h"

#include <gtest/gtest.h>

using namespace tournaments;

namespace {
constexpr auto now = RequestPriority::Interactive;

struct KnownDevice : FakeAccount {
    const CloudDevice* GetCloudDevice() const override { return isKnown ? &device : nullptr; }
    bool isKnown = true;
    CloudDevice device;
};

CloudResponse AnswerOf(int returnCode, std::string errorInfo) {
    CloudResponse response;
    response.Data.emplace();
    response.Data->ReturnCode = returnCode;
    response.Data->ErrorInfo = std::move(errorInfo);
    return response;
}

struct PointsInScore : ITournamentLeaderboardEntryFactory {
    TournamentLeaderboardEntry BuildLeaderboardEntryFromResponseEntry(
        const TournamentResponseEntry& sent, EntryType type,
        TournamentLeaderboardEntry::User user) const override {
        return {sent.ProfileId, int(sent.ScoreObject.Find("points")->Integer()), type, user};
    }
};

struct TournamentsTest : testing::Test {
    TournamentsTest() {
        FiberCtrl::Begin();
        fileRoots.content = SOURCE_FOLDER "/content";
        account.profile = {.Id = "p2", .Name = "Ada"};
    }

    static GenericTournamentProfileStatusResult StatusOf(
        std::vector<std::pair<const char*, int>> all) {
        GenericTournamentProfileStatusResult status;
        status.Entry.emplace().Profile = "p2";
        status.Entry->TournamentId = 5'000'000'000;
        status.Competitors.emplace().Profiles.emplace();
        for (const auto& [id, points] : all)
            status.Competitors->Entries.push_back({id, id, Json::Table({{"points", points}})});
        status.Competitors->Profiles->push_back({.Id = "p1", .UserName = "Ben"});
        return status;
    }
    template <class T> std::shared_ptr<T> Sent(std::shared_ptr<T> request) {
        RunToEnd(::Run(request));
        return request;
    }
    int CountSent() const { return int(service.web.sent.size()); }

    FakeCalendar calendar{DateTime::On(2026, 1, 5, 8)};
    FakedService service;
    KnownDevice account;
    TournamentCloudInterface cloud{service.requests, account};
    TournamentRequestFactory requests{cloud};
};
}  // namespace

TEST_F(TournamentsTest, ErrorTextsWinOverReturnCodes) {
    using enum TournamentRequestError;
    const struct {
        int code;
        const char* text;
        TournamentRequestError expected;
    } cases[] = {{0, "", NoError},
                 {1, "", UnknownError},
                 {-18, "No tournament is currently running", JoinWindowEnded},
                 {-404, "Tournament has ended", SubmitWindowEnded},
                 {-404, "", TournamentNotFound},
                 {-19, "", TournamentNotFound},
                 {-7, "Could not find tournament entry for device/user", TournamentNotFound},
                 {-7, "could not find", UnknownError}};
    for (const auto& c : cases) {
        TournamentResponse response;
        response.SetData({}, AnswerOf(c.code, c.text));
        EXPECT_EQ(FindError(response), c.expected) << c.code << c.text;
    }
}

TEST_F(TournamentsTest, UnregisteredDevicesSendNothing) {
    account.isKnown = false;
    const auto joined = Sent(requests.BuildJoinRequest("run-1", {}, {}, now));
    EXPECT_EQ(CountSent(), 0);
    EXPECT_EQ(joined->Error(), TournamentRequestError::UnknownError);
    EXPECT_EQ(joined->GetRawResponse()->ReturnCode(), -1);
    EXPECT_FALSE(joined->Entries() || joined->Profiles() || joined->Entry());
    EXPECT_EQ(joined->TournamentId(), "");
    EXPECT_NE(joined->AnalyticsId(), requests.BuildStatusRequest("run-1", now)->AnalyticsId());
}

TEST_F(TournamentsTest, NoStatusIsRequestedAfterARejectedScore) {
    service.Answer(Endpoints::GenericTournamentProfileStatus, StatusOf({{"p2", 5}}));
    const Json score = Json::Table({{"points", 5}});
    const auto taken = Sent(requests.BuildSubmitThenGetStatusRequest("run-1", score, now));
    EXPECT_EQ(taken->TournamentId(), "5000000000");
    EXPECT_EQ(service.LastRequest(Endpoints::GenericTournamentProfileSubmit).FeatureId, "run-1");
    const int sent = CountSent();
    service.Answer(Endpoints::GenericTournamentProfileSubmit, {}, -404);
    const auto refused = Sent(requests.BuildSubmitThenGetStatusRequest("run-1", score, now));
    EXPECT_EQ(refused->Error(), TournamentRequestError::TournamentNotFound);
    EXPECT_EQ(CountSent(), sent + 1);
}

TEST_F(TournamentsTest, PresentResultIsReadFromItsNumberOrName) {
    using enum PresentResultEnum;
    const std::pair<const char*, PresentResultEnum> cases[] = {
        {R"({"presentResult":2})", PreviouslyPresented},
        {R"({"presentResult":"Presented"})", Presented},
        {R"({"presentResult":"Postponed"})", Unknown},
        {"{}", TournamentActive}};
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(
            JsonSerializer::Decode<GenericTournamentProfilePresentResult>(text)->PresentResult,
            expected);

    service.Answer(Endpoints::GenericTournamentProfilePresent,
                   {.PresentResult = PreviouslyPresented});
    const TournamentResponseResolver resolver;
    EXPECT_FALSE(resolver.CanShowLeaderboard(*Sent(requests.BuildPresentRequest("run-1", now))));
    EXPECT_TRUE(resolver.CanPresentReward(*Sent(requests.BuildStatusRequest("run-1", now))));
}

// Standings are cached for 30 seconds, unless a request changes them.
TEST_F(TournamentsTest, StandingsAreCachedForAShortTimePerRun) {
    struct Settings : ITournamentRequestCachingSettingsGetter {
        TournamentRequestCachingSettings Get() const override { return settings; }
        TournamentRequestCachingSettings settings{true, 30};
    } settings;
    const KorvaneDateTime clock;
    const CachedTournamentStateRequestValidityChecker checker{settings, clock};
    TournamentStateRequestCache cache{checker};
    TournamentRequestFactoryCachingDecorator cached{requests, cache};
    const auto asks = [&](const char* run, double secondsLater) {
        calendar.now = calendar.now + TimeSpan::FromSeconds(secondsLater);
        const int before = CountSent();
        const auto request = cached.BuildStatusRequest(run, now);
        frameClock.step = 0.05f;
        Sent(request);
        return CountSent() > before;
    };
    EXPECT_TRUE(asks("run-1", 0));
    EXPECT_TRUE(asks("run-1", 0)) << "the answer had no standings";
    service.Answer(Endpoints::GenericTournamentProfileStatus, StatusOf({{"p2", 5}}));
    EXPECT_TRUE(asks("run-1", 0));
    EXPECT_FALSE(asks("run-1", 10));
    EXPECT_TRUE(asks("run-1", 20));
    EXPECT_TRUE(asks("run-2", 0)) << "another run";
    Sent(cached.BuildSubmitThenGetStatusRequest("run-2", {}, now));
    EXPECT_FALSE(asks("run-2", 0)) << "the status that came with the score is cached";
    for (const auto change :
         {+[](ITournamentRequestFactory& to) -> std::shared_ptr<IFiberRunnable> {
              return to.BuildJoinRequest("run-2", {}, {}, now);
          },
          +[](ITournamentRequestFactory& to) -> std::shared_ptr<IFiberRunnable> {
              return to.BuildPresentRequest("run-2", now);
          },
          +[](ITournamentRequestFactory& to) -> std::shared_ptr<IFiberRunnable> {
              return to.BuildSubmitScoreRequest("run-2", {}, now);
          }}) {
        RunToEnd(::Run(change(cached)));
        EXPECT_TRUE(asks("run-2", 0));
    }
    cached.BuildStatusRequest("run-3", now);
    EXPECT_TRUE(asks("run-3", 0)) << "the first request was never sent";
    settings.settings.CachingEnabled = false;
    EXPECT_TRUE(asks("run-3", 0));
}

TEST_F(TournamentsTest, StandingsAreBuiltFromTheAnswer) {
    const PointsInScore points;
    const LeaderboardUserFactory users{account};
    const DefaultRankResolver ranks;
    TournamentLeaderboardFactory boards{points, users, ranks};
    const auto told = [&](GenericTournamentProfileStatusResult status) {
        service.Answer(Endpoints::GenericTournamentProfileStatus, status);
        return boards.BuildLeaderboardFromRequest(*Sent(requests.BuildStatusRequest("run-1", now)));
    };
    const auto text = [](const ITournamentLeaderboard& board) {
        std::string rows;
        for (const TournamentLeaderboardEntry& row : board.Entries())
            rows += Format("{0}:{1}{2} ", row.Rank, row.LeaderboardUser->Name(),
                           row.IsLocalUser() ? "*" : "");
        return rows;
    };
    auto status = StatusOf({{"p1", 40}, {"p2", 40}, {"p3", 10}, {"p4", 50}});
    status.Competitors->Entries.emplace_back();  // an entry without a profile id
    const auto board = told(status);
    const std::string third = RandomNames::GetRandomName("p3"),
                      fourth = RandomNames::GetRandomName("p4");
    EXPECT_EQ(text(*board), Format("1:{0} 2:Ben 2:Ada* 4:{1} ", fourth, third));
    EXPECT_EQ(board->GetUserRank(), 2);
    EXPECT_EQ(board->GetUserIndex(), 2);
    EXPECT_EQ(board->GetTotalScore(), 140);

    board->Entries()[3].Score = 60;
    const auto copy = board->Clone();
    EXPECT_TRUE(text(*copy).starts_with("1:" + third)) << "the copy is sorted again";
    EXPECT_EQ(board->Entries()[3].Score, 60);

    auto withoutProfiles = status;
    withoutProfiles.Competitors->Profiles.reset();
    const auto empty = told(withoutProfiles);
    EXPECT_TRUE(empty->Entries().empty());
    EXPECT_EQ(empty->GetUserScore(), -1);
}

// ---------------------------------------------------------------- prizes
static Items Coins(int amount) { return {{"Coin", amount}}; }
static int CoinsIn(const Items& items) { return GetAmount(items, "Coin"); }

TEST(TournamentPrizes, DependOnTheRankAndTheRunsMetadata) {
    struct Says {
        RankRewardTable RankRewards;
        Items DefaultRewards;
    };
    const Says config{{{4, 10, Coins(20)}, {1, 3, Coins(50)}}, Coins(5)}, run{{}, Coins(7)};
    const auto rewards = TournamentRewards::CreateFromConfigWithRankRewards(config, &run);
    EXPECT_EQ(CoinsIn(rewards.GetRankRewards(3)), 50);
    EXPECT_EQ(rewards.GetRankRewardIndex(3), 0);
    EXPECT_EQ(CoinsIn(rewards.GetRankRewards(11)), 7);
    EXPECT_EQ(rewards.GetRankRewardIndex(11), 2147483647);
    EXPECT_EQ(rewards.GetMaximumRankToGetReward(), 10);
}

TEST(TournamentPrizes, TopAndBottomRanksChangeTheLeague) {
    struct State : ITierPersistedState {
        int GetTier() const override { return tier; }
        void SetTier(int value) override { tier = value; }
        int tier = 0;
    } state;
    struct NoRun : ITournamentLeagueTiersMetaDataProvider {
        std::shared_ptr<const LeagueTierTable> GetMetaData() const override { return {}; }
    } noRun;
    const TournamentLeagueTierConfig tier{"", 10, 41, {}};
    const auto table = std::make_shared<LeagueTierTable>(LeagueTierTable{{tier, tier, tier}, {}});
    TournamentLeagueTiers tiers{[&] { return table; }, state, noRun};
    const struct {
        int from, rank, to;
    } cases[] = {{1, 10, 2}, {1, 11, 1}, {1, 41, 0}, {0, 41, 0}, {2, 1, 2}, {-5, 3, 1}, {7, 50, 1}};
    for (const auto& c : cases) {
        state.tier = c.from;
        tiers.ResolveTier(c.rank);
        EXPECT_EQ(tiers.CurrentTier(), c.to) << c.from << " " << c.rank;
    }
}

TEST(TournamentPrizes, GoalsAreReachedInOrder) {
    const GoalList goals = SortGoals({{100, {}}, {50, Coins(1)}, {200, Coins(3)}}, {});
    EXPECT_EQ(FindHighestUnlockedGoal(goals, 49), -1);
    EXPECT_EQ(FindHighestUnlockedGoal(goals, 150), 1);
    EXPECT_EQ(FindHighestUnlockedGoal(goals, 200), 2);
    EXPECT_EQ(CoinsIn(RewardsOf(goals, 0)), 1);
    EXPECT_TRUE(RewardsOf(goals, 3).empty());
}

namespace {
struct GoalState : IGoalsPersistedState, ITournamentGoalLastShownProgressInfo {
    int GetHighestClaimedGoalRewardIndex() const override { return paid; }
    void SetHighestClaimedGoalRewardIndex(int value) override { paid = value; }
    int LastShownGoalProgress() const override { return shown; }
    void SaveLastShownProgress() override { shown = score; }
    int paid = -1, shown = 0, score = 0;
};
struct GoalBoard : ITournamentLeaderboardGetter {
    const ITournamentLeaderboard& Get() const override { return board; }
    const DefaultRankResolver ranks;
    TournamentLeaderboard board{{{"a", 0, EntryType::LocalUserSubmitted, {}}}, ranks};
};
struct GoalPrizes : IRewardDataFactory, ITournamentGoalAnalytics, ITournamentGoalsTooltipListener {
    struct Prize : ITournamentCommonRewardData {};
    RewardData CreateRankRewardData(std::string_view, int, Items, std::string_view) const override {
        return {};
    }
    RewardData CreateOtherRewardData(std::string_view, Items, std::string_view) const override {
        return {};
    }
    RewardData CreateGoalRewardData(std::string_view type, Items rewards, std::string_view tag,
                                    int goalIndex, int goalCount) const override {
        told += Format("{0} {1} {2}/{3}: {4}; ", type, tag, goalIndex, goalCount,
                       GetAmount(rewards, "Coin"));
        return std::make_shared<Prize>();
    }
    const std::string& AnalyticsTag() const override { return tag; }
    void LogGoalObtained(int goalIndex) override { told += Format("obtained {0}; ", goalIndex); }
    void TooltipShown(int index) override { told += Format("tooltip {0}; ", index); }
    const std::string tag = "goal";
    mutable std::string told;
};
struct Objective : ITournamentFeatureObjectiveTypeGetter {
    std::string Get() const override { return "bread"; }
};
struct BakingHandler : FeatureTypeHandler<> {
    std::string_view FeatureType() const override { return "baking"; }
    int MetaDataVersion() const override { return 1; }
};
struct GoalView : IGoalsVisual {
    void Initialize() override {}
    Routine Run(VisualData data) override {
        told += Format("{0} to {1} of {2} {3}; ", data.oldScore, data.newScore, data.goalMaxAmount,
                       data.objectiveType);
        TooltipShown.Raise(1);
        return {};
    }
    std::string& told;
    explicit GoalView(std::string& text) : told(text) {}
};
}  // namespace

// The view shows the progress since the last time, and each goal is paid once.
TEST(TournamentPrizes, GoalsArePaidOnceAfterTheyAreShown) {
    FiberCtrl::Begin();
    GoalState state;
    GoalBoard board;
    GoalPrizes prizes;
    const TournamentGoalGetter goals(
        [] { return GoalList(); },
        [] { return GoalList{{20, Coins(2)}, {10, Coins(1)}, {90, {}}}; });
    const TournamentGoalProgression progression(goals, state);
    const BakingHandler handler;
    const Objective objective;
    TournamentGoalRewardClaimer claimer(
        {state, progression, board, goals, prizes, prizes, handler});
    const GoalsVisualDataGatherer data{board, progression, goals, objective, state};
    RewardDataRepository paid;
    const auto controller = GoalsVisualControllerFactory({prizes, state, claimer, data})
                                .CreateGoalsVisualController(paid);
    GoalView view(prizes.told);
    controller->Initialize(view);
    const auto reach = [&](int score, TournamentRequestError error) {
        prizes.told.clear();
        board.board.Entries()[0].Score = state.score = score;
        RunToEnd(controller->Run(error));
        return prizes.told;
    };
    EXPECT_EQ(reach(25, TournamentRequestError::UnknownError), "");
    EXPECT_EQ(reach(25, TournamentRequestError::NoError),
              "0 to 25 of 90 bread; tooltip 1; baking goal 0/3: 1; obtained 0; "
              "baking goal 1/3: 2; obtained 1; ");
    EXPECT_EQ(reach(30, TournamentRequestError::NoError), "25 to 30 of 90 bread; tooltip 1; ");
    EXPECT_EQ(paid.Get().size(), 2u);
    EXPECT_FALSE(progression.AreAllGoalsClaimed());
}

// An earlier run with an unpaid prize wins, because the player can join the later run again, in the
// same group. Here, the later run also ends first.
TEST(TournamentMerge, RunWithAnUnpaidPrizeWinsTheMerge) {
    enum Player { Away, Joined, Paid, SignedOut, Guest };
    const auto run = [](int start, Player player) {
        const auto data = std::make_shared<TournamentFeatureInstanceCustomData>();
        if (player == Joined || player == Paid) data->JoinedInstanceId = "run";
        if (player != Away) data->JoinedProfileId = player == Guest ? "guest" : "ada";
        data->HasClaimedTournamentReward = player == Paid;
        return std::make_shared<ActivatedFeatureInstanceData>(
            StoredFeatureData(data, FeatureDataClass::Of<TournamentFeatureInstanceCustomData>()),
            FeatureInstanceActivationData{{.StartUnixTime = start, .EndUnixTime = 1000 - start}});
    };
    const struct {
        Player earlier, later;
        bool isLater;
    } cases[] = {{Joined, Joined, false}, {Joined, Away, false},      {Joined, Paid, false},
                 {Paid, Joined, true},    {Away, Joined, true},       {Away, Away, true},
                 {Paid, Away, true},      {SignedOut, Joined, false}, {SignedOut, Away, false},
                 {Guest, Joined, true}};
    for (const auto& [earlier, later, isLater] : cases) {
        const ActivatedFeature first = run(100, earlier), second = run(200, later);
        const ActivatedFeature& expected = isLater ? second : first;
        EXPECT_EQ(PickRunWithPendingPrize(first, second), expected) << earlier << later;
        EXPECT_EQ(PickRunWithPendingPrize(second, first), expected) << earlier << later;
    }
}

TEST(TournamentAnalytics, ReportsTheHighestGoalCountedFromOne) {
    const TournamentEndedEvent none("t", "", "t-1", 5, 2, -1),
        promoted("t", "", "t-1", 5, 2, LeagueSegment::Promoted, 2), plain("t", "", "t-1", 5, 2);
    EXPECT_EQ(none.HighestGoalAchieved.GetValue(), 0);
    EXPECT_EQ(promoted.HighestGoalAchieved.GetValue(), 3);
    EXPECT_EQ(promoted.LeagueAdvancement.GetValue(), "Promoted");
    EXPECT_FALSE(plain.HighestGoalAchieved || plain.LeagueAdvancement || plain.Rewards);
}
