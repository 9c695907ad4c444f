// Runs of the Golden Thimble. The test provides the service's answers.
#include "board/level/LevelAsset.h"
#include "board/level/LevelBasicData.h"
#include "cloud/accounts/DeviceState.h"
#include "cloud/accounts/FakeAccount.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/ISystemContentLoader.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "diagnostics/GivenConfig.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/InventoryInMemory.h"
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryService.h"
#include "foundation/call_log.h"
#include "foundation/text/format.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/next/IEndOfContentLevels.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/EndedAs.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "liveops/entrypoints/VisualReminders.h"
#include "liveops/features/live_features.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "social/tournaments/endofcontent/LumoraEocTournamentSystem.h"

#include <gtest/gtest.h>

using namespace tournaments;

namespace {
constexpr auto tournamentFlow = PlayFlowIdentifiers::EocAttemptsTournament;
constexpr LevelDifficulty normal = LevelDifficulty::Normal, hard = LevelDifficulty::Hard,
                          veryHard = LevelDifficulty::VeryHard;

Items Coins(int amount) { return {{"Coin", amount}}; }

struct KnownDevice : FakeAccount {
    const CloudDevice* GetCloudDevice() const override { return &device; }
    CloudDevice device;
};

// Tests use the same level as the next one and as the one that was played.
struct PlayedLevel : ILevelInfo, ILumoraLevel {
    const LevelPlayingContext& Context() const override { return context; }
    const LevelPlayingContext& SecondaryContext() const override { return secondaryContext; }
    const ILumoraLevel& LumoraLevel() const override { return *this; }
    const LevelDatabaseInfo& DatabaseInfo() const override { return databaseInfo; }
    const ILevelProxy* LevelProxy() const override { return nullptr; }
    ILevelAssetProxy* LevelAssetProxy() const override { return nullptr; }
    int LevelNumber() const override { return 71; }
    int LevelIndex() const override { return 70; }
    LevelDifficulty Difficulty() const override { return difficulty; }
    LevelType GetLevelType() const override { return {}; }
    std::string FileName() const override { return "pockets"; }
    std::shared_ptr<const ILevelAsset> LevelAsset() const override { return {}; }
    const ::TutorialDefinition* TutorialDefinition() const override { return nullptr; }
    bool ShouldPlayTutorial() const override { return false; }
    bool HasUnboxing() const override { return false; }

    LevelPlayingContext context{tournamentFlow}, secondaryContext;
    LevelDatabaseInfo databaseInfo;
    LevelDifficulty difficulty = normal;
};

// Everything that the tournament needs from other modules.
struct Surroundings : IAssetBundleProvider,
                      IBackgroundTaskRunner,
                      IEndOfContentLevels,
                      IEndOfContentQuery,
                      ILevelInfoFetcher,
                      IVisualRewardFactory,
                      IGameItemsDistributor {
    bool CanGetBundle(const AssetIdentifier&) const override { return hasArt; }
    std::shared_ptr<IAssetBundle> Get(const AssetIdentifier&) override { return {}; }
    void AddTask(std::string id, Routine) override { AddToLog(id); }
    std::optional<EndOfContentLevelDTO> GetNext() override {
        return EndOfContentLevelDTO{std::make_shared<LevelAsset>("a", "{"), 3, nullptr, {}, hard};
    }
    void SetNextLevelToPlayIndex(int) override {}
    bool UserIsAtEndOfContent() const override {
        ++asked;
        return isAtEnd;
    }
    bool CanFetchLevelInfo() const override { return true; }
    std::shared_ptr<ILevelInfo> GetInfoForCurrentAvailableLevel() override { return next; }
    std::shared_ptr<VisualReward> CreateVisualReward(
        std::shared_ptr<const RewardPackage> package) override {
        return std::make_shared<VisualReward>(package);
    }
    void Distribute(const GameItemsDistributionPackage& given) override {
        for (const GameItemAmount& item : given.package.items)
            AddToLog(Format("{0} {1}", item.amount, item.id.item));
    }
    bool hasArt = true, isAtEnd = true;
    mutable int asked = 0;
    std::shared_ptr<PlayedLevel> next = std::make_shared<PlayedLevel>();
};

struct Archives : IAutomaticAssetBundlesAccessRepository {
    IAssetBundleAccess& Get(const AssetIdentifier&) override { throw std::logic_error("none"); }
};

struct GoldenThimbleTest : testing::Test, LiveFeatures {
    GoldenThimbleTest()
        : LiveFeatures([](SettingsSections& sections) {
              sections.Add<Inventory::PersistableState>("in", Table::Private);
          }) {
        config->FeatureEnabled = true;
        config->PointsForAttempts = {{0, 100}, {2, 30}, {1, 60}};
        config->RankRewards = {{1, 1, Coins(1000)}, {2, 3, Coins(400)}};
        config->DefaultRewards = Coins(50);
        config->IndividualGoals = {{300, Coins(7)}, {100, Coins(3)}};
        config->Goals = {{500, Coins(20)}, {5000, Coins(30)}};
        account.profile = {.Id = "ada", .Name = "Ada"};
        progress.SetProgress(70);
        identifiers.identifiers.map = {{"LumoraEocTournament", {"LumoraEocTournamentDefault"}}};
    }

    void Begin(int number = 1) {
        Send({RunOf("end-of-content-tournament", number)});
        ASSERT_TRUE(activation.ShouldActivateFeature());
        activation.ActivateFeature();
    }

    template <class Result>
    static Result MakeAnswer(std::vector<std::pair<const char*, double>> all) {
        Result result;
        result.Entry.emplace().Profile = "ada";
        result.Entry->TournamentId = 5;
        result.Competitors.emplace().Profiles.emplace();
        for (const auto& [id, points] : all) {
            const Json score = Json::Table({{"pieces", points}});
            result.Competitors->Entries.push_back({id, id, score});
            result.Competitors->Profiles->push_back({.Id = id, .UserName = id});
            if (std::string_view(id) == "ada") result.Entry->Score = score;
        }
        return result;
    }
    void AnswerAll(std::vector<std::pair<const char*, double>> all, int returnCode = 0) {
        const auto told = MakeAnswer<GenericTournamentProfileStatusResult>(all);
        service.Answer(Endpoints::GenericTournamentProfileStatus, told, returnCode);
        service.Answer(Endpoints::GenericTournamentProfileJoin, told, returnCode);
        service.Answer(Endpoints::GenericTournamentProfileSubmit, {}, returnCode);
    }
    void Join() {
        AnswerAll({{"ben", 90}, {"ada", 0}});
        RunToEnd(tournament.updater.UpdateLeaderboard({}));
        ASSERT_TRUE(activation.HasJoinedTournament());
    }

    void Play(LevelState end) {
        LevelSessionData session(sessionId);
        session.SetContext(LevelPlayingContext(around.next->Context()));
        session.AddCustomData<ILevelInfo>(around.next);
        session.AddCustomData<ILevelPlayStateReader>(std::make_shared<EndedAs>(end));
        sessions.SessionStarted.Raise(session);
        sessions.AttemptStarted.Raise(session);
        sessions.FinalResult.Raise(session);
        for (int i = 0; i < 9; ++i) FiberCtrl::Step();
    }
    int SentScore() const {
        return int(service.LastRequest(Endpoints::GenericTournamentProfileSubmit)
                       .Score.Find("pieces")
                       ->Integer());
    }
    std::string Notes() {
        std::string text;
        while (const auto note = reminders.ClaimNextReminder<LevelCompletedRewardReminder>())
            text += Format("{0}+{1} ", note->Item().startAmount, note->AddedAmount());
        return text;
    }

    GivenConfig<LumoraEocTournamentConfig> config;
    Surroundings around;
    Archives archives;
    KnownDevice account;
    RecordingAnalytics told{[](EventClasses& events) {
        AddTournamentEvents(events);
        AddAttemptsTournamentEvents(events);
    }};
    ProgressionInMemory progress;
    InventoryInMemory inventory;
    VisualReminders reminders;
    FeatureAssetIdentifiers identifiers;
    ViewAssetLinker linker;
    Event<> modelsAreOutdated;
    const FeatureAssetsServices art{identifiers, around, linker, modelsAreOutdated};
    AssetSyncEvents assetSyncEvents;
    const LumoraEocTournamentAssetLoader assets{art,      archives, around,
                                                progress, config,   assetSyncEvents};
    LumoraEocTournamentFeatureHandler handler;
    LumoraEocTournamentActivation activation{Features(), handler,   Document(), config,
                                             around,     inventory, assets};
    const EocContextBlockers blockers;
    const LumoraEocTournamentContextChecker checker{blockers, around};
    LevelSessionIdContainer sessionId;
    ILevelSessionEvents sessions;
    const LumoraEocTournamentServices services{
        activation, checker,  config, Features(), Document(),       progress, around,
        reminders,  sessions, told,   account,    service.requests, around,   around};
    LumoraEocTournamentSystem tournament{services};
};
}  // namespace

TEST_F(GoldenThimbleTest, FewerAttemptsAndHarderLevelsGiveMorePoints) {
    const struct {
        LevelDifficulty difficulty;
        int lost, points;
    } cases[] = {{normal, 0, 100}, {normal, 1, 60}, {normal, 2, 30},   {normal, 9, 30},
                 {hard, 1, 120},   {hard, 2, 60},   {veryHard, 0, 300}};
    for (const auto& c : cases)
        EXPECT_EQ(tournament.progression.GetPointsForAttempts(c.difficulty, c.lost), c.points)
            << c.lost;
    EXPECT_EQ(config->PointsForAttempts[1].Attempts, 2) << "the configuration stays as it is";
    config->PointsForAttempts = {{1, 80}};
    EXPECT_EQ(tournament.progression.GetPointsForAttempts(normal, 0), 0);
}

TEST_F(GoldenThimbleTest, WonLevelsOnlyCountDuringTheRun) {
    Play(LevelState::Completed);
    EXPECT_EQ(tournament.progression.Score(), 0) << "there is no run";
    Begin();
    Join();
    Play(LevelState::Failed);
    Play(LevelState::Abandoned);
    EXPECT_EQ(tournament.progression.Attempts(), 2);
    EXPECT_EQ(tournament.visualState.CurrentAttempts(), 2);
    Play(LevelState::Completed);
    EXPECT_EQ(tournament.progression.Score(), 30);
    EXPECT_EQ(tournament.progression.Attempts(), 0);
    EXPECT_EQ(SentScore(), 30);

    around.next->context = LevelPlayingContext("Main");
    Play(LevelState::Completed);
    EXPECT_EQ(tournament.progression.Score(), 30);
    around.next->secondaryContext = LevelPlayingContext(tournamentFlow);
    Play(LevelState::Completed);
    EXPECT_EQ(tournament.progression.Score(), 130) << "a new chapter has arrived";
    around.next->context = LevelPlayingContext(PlayFlowIdentifiers::VideoMatchLevel);
    Play(LevelState::Completed);
    EXPECT_EQ(tournament.progression.Score(), 130);

    around.next->context = LevelPlayingContext(tournamentFlow);
    Pass(3600);
    Notes();
    Play(LevelState::Completed);
    EXPECT_EQ(tournament.progression.Score(), 130) << "the run is over";
    EXPECT_EQ(Notes(), "");
}

TEST_F(GoldenThimbleTest, NewRunResetsTheAttemptCount) {
    Begin();
    Play(LevelState::Failed);
    EXPECT_EQ(tournament.visualState.CurrentAttempts(), 1);
    activation.DeactivateFeature();
    activation.MarkDirty();
    Begin(2);
    EXPECT_EQ(tournament.visualState.CurrentAttempts(), 0);
}

TEST_F(GoldenThimbleTest, UnsentPointsAreAddedAfterTheNextAnswer) {
    Begin();
    AnswerAll({{"ada", 0}}, 1);
    for (int i = 0; i < 10; ++i) Play(LevelState::Completed);
    EXPECT_FALSE(activation.HasJoinedTournament());
    AnswerAll({{"ada", 1000}, {"ben", 5}});
    Play(LevelState::Completed);
    EXPECT_EQ(SentScore(), 1100);
    EXPECT_FALSE(tournament.progression.HasUnsubmittedScore());
    EXPECT_EQ(tournament.updater.LastError(), TournamentRequestError::NoError);

    // If the game and the service have different scores, the higher one wins, up to ten million.
    const struct {
        double known;
        int score;
    } cases[] = {{5, 1100}, {1200.9, 1200}, {1e300, 10'000'000}};
    for (const auto& c : cases) {
        AnswerAll({{"ada", c.known}});
        RunToEnd(tournament.updater.UpdateLeaderboard({}));
        EXPECT_EQ(tournament.progression.Score(), c.score) << c.known;
    }
}

TEST_F(GoldenThimbleTest, StandingsRestoreTheJoinedProfileOfOlderVersions) {
    Begin();
    Join();
    activation.Data()->JoinedProfileId.clear();
    tournament.levels.SendMissingPoints();
    for (int i = 0; i < 9; ++i) FiberCtrl::Step();
    EXPECT_EQ(activation.Data()->JoinedProfileId, "ada");
}

TEST_F(GoldenThimbleTest, RequestsTheResultAfterAllPointsWereSent) {
    Begin();
    Join();
    AnswerAll({{"ada", 0}}, 1);
    Play(LevelState::Completed);
    Pass(3600);
    service.Answer(Endpoints::GenericTournamentProfilePresent,
                   MakeAnswer<GenericTournamentProfilePresentResult>({{"ben", 90}, {"ada", 100}}));
    const TournamentStateResult request;
    RunToEnd(tournament.updater.UpdateLeaderboard(request));
    EXPECT_TRUE(request.value->HasError());
    EXPECT_EQ(tournament.updater.MostRecentLeaderboard()->GetUserScore(), 0);
    AnswerAll({{"ben", 90}, {"ada", 100}});
    RunToEnd(tournament.updater.UpdateLeaderboard(request));
    EXPECT_FALSE(request.value->HasError());
    EXPECT_EQ(SentScore(), 100);
    EXPECT_EQ(tournament.updater.MostRecentLeaderboard()->GetUserRank(), 1);
}

TEST_F(GoldenThimbleTest, PointsWonDuringASubmissionAreSentNext) {
    Begin();
    Join();
    Play(LevelState::Completed);
    activation.Data()->HasUnsubmittedScore = true;
    Fiber sending(tournament.updater.SubmitScore(100, {}), FiberBucket::Manual);
    sending.Step();
    activation.Data()->Score = 160;
    for (int i = 0; i < 99 && sending.Step(); ++i) FiberCtrl::Step();
    EXPECT_EQ(SentScore(), 100);
    EXPECT_TRUE(sending.IsTerminated());
    EXPECT_TRUE(tournament.progression.HasUnsubmittedScore());
}

TEST_F(GoldenThimbleTest, RankAndGoalPrizesArePaidTogetherAndOnce) {
    Begin();
    AnswerAll({{"ben", 450}, {"ada", 250}, {"cleo", 250}});
    RunToEnd(tournament.updater.UpdateLeaderboard({}));
    RunToEnd(tournament.updater.UpdateLeaderboard({}));
    const auto board = tournament.updater.MostRecentLeaderboard();
    AttemptsTournamentShownProgressInfo shown(activation, tournament.updater,
                                              tournament.goalProgression);
    EXPECT_TRUE(shown.HasGroupGoalToAnimate() && shown.HasGroupGoalRewardToShow());
    EXPECT_TRUE(tournament.payments.GiveGoalRewards(*board));
    EXPECT_EQ(TakeLog(), "20 Coin 3 Coin") << "a shared goal and an individual one";
    shown.SetLastShownGroupGoalProgress(board->GetTotalScore());
    EXPECT_FALSE(shown.HasGroupGoalToAnimate() || shown.HasGroupGoalRewardToShow());
    EXPECT_FALSE(tournament.payments.GiveGoalRewards(*board));
    EXPECT_TRUE(tournament.payments.GiveRankAndGoalRewards(*board));
    EXPECT_EQ(TakeLog(), "400 Coin");
    EXPECT_FALSE(tournament.payments.GiveRankAndGoalRewards(*board));
    EXPECT_EQ(TakeLog(), "");
    EXPECT_EQ(activation.Data()->HighestClaimedRewardIndex, 0);
    EXPECT_EQ(activation.Data()->HighestClaimedIndividualRewardIndex, 1);
}

// A merge had brought back an earlier run with an unpaid prize. After that, this run started again,
// without its list of paid goals.
TEST_F(GoldenThimbleTest, AGoalThatWasPaidIsNotPaidAgain) {
    Begin();
    AnswerAll({{"ben", 450}, {"ada", 250}});
    RunToEnd(tournament.updater.UpdateLeaderboard({}));
    Inventory::NoteCommonPresent(Document(), activation.FeatureID() + " own 0", {});
    EXPECT_TRUE(tournament.payments.GiveGoalRewards(*tournament.updater.MostRecentLeaderboard()));
    EXPECT_EQ(TakeLog(), "20 Coin");
}

// The run ends on another machine, and a merge brings the next one.
TEST_F(GoldenThimbleTest, LeaderboardIsDroppedWhenTheRunChanges) {
    Begin();
    Join();
    EXPECT_TRUE(tournament.updater.MostRecentLeaderboard());
    FeatureManagerPersistableState& state =
        *Document().GetSettings<FeatureManagerPersistableState>();
    state.FeatureTypeDatas[LumoraEocTournamentFeatureHandler::type]
        .ActivatedFeatureInstanceDatas[0]
        ->GetFeatureData()
        .Id = "next";
    EXPECT_FALSE(tournament.updater.MostRecentLeaderboard());
}

TEST_F(GoldenThimbleTest, ExplanationIsShownOncePerRun) {
    config->TimesToShowInfoView = 2;
    Begin();
    EXPECT_TRUE(tournament.infoViewModel.ShouldShowInfoView());
    tournament.infoViewModel.MarkInfoViewAsSeen();
    EXPECT_FALSE(tournament.infoViewModel.ShouldShowInfoView());
    EXPECT_FALSE(activation.Data()->InfoViewShown) << "only other tournaments use this";
}

TEST_F(GoldenThimbleTest, CommandFillsTheLeaderboard) {
    const LeaderboardUserFactory users{account};
    const DefaultRankResolver ranks;
    TournamentLeaderboard board({}, ranks);
    AttemptsTournamentCommandHandlerHelper(users).AddFakeLeaderboardUsers(board);
    ASSERT_EQ(board.Entries().size(), 49u);
    EXPECT_EQ(board.Entries()[0].Score, 500);
    EXPECT_EQ(board.Entries()[5].Rank, 5) << "it has the same score as the one before";
}

// Adding up what the rest of the story costs takes a while.
TEST_F(GoldenThimbleTest, ChecksTheEndOfTheStoryOnlyAfterStarsChange) {
    around.isAtEnd = false;
    Send({RunOf("end-of-content-tournament", 1)});
    EXPECT_FALSE(activation.ShouldActivateFeature());
    around.isAtEnd = true;
    inventory.InventoryChanged.Raise({"Coin", 1, {}});
    EXPECT_FALSE(activation.ShouldActivateFeature());
    EXPECT_EQ(around.asked, 1);
    inventory.InventoryChanged.Raise({InventoryItem::StoryCurrency, 1, {}});
    EXPECT_TRUE(activation.ShouldActivateFeature());

    FeatureDTO late = RunOf("end-of-content-tournament", 2);
    late.Meta = Json::Table({{"MinimumHoursRemainingToActivate", 2}});
    Send({late});
    activation.MarkDirty();
    EXPECT_FALSE(activation.ShouldActivateFeature()) << "it only lasts another hour";
}

TEST(GoldenThimbleMerge, KeepsPointsAndPaymentsOfBothDevices) {
    using Data = LumoraEocTournamentInstanceCustomData;
    Data ours, theirs, merged;
    ours.Score = 300;
    ours.LevelProgress = 3;
    ours.HighestClaimedIndividualRewardIndex = 1;
    theirs.JoinedInstanceId = "run";
    theirs.Score = 200;
    theirs.LevelProgress = 4;
    theirs.HighestClaimedRewardIndex = 2;
    theirs.HasClaimedTournamentReward = true;
    for (const auto& [a, b] : {std::pair(ours, theirs), std::pair(theirs, ours)}) {
        LumoraEocTournamentFeatureHandler().MergeFeatureInstanceStates(merged = {}, a, b);
        EXPECT_EQ(merged.Score, 300);
        EXPECT_EQ(merged.LevelProgress, 4);
        EXPECT_EQ(merged.HighestClaimedIndividualRewardIndex, 1);
        EXPECT_EQ(merged.HighestClaimedRewardIndex, 2);
        EXPECT_TRUE(merged.HasClaimedTournamentReward && merged.HasUnsubmittedScore);
        EXPECT_EQ(merged.JoinedInstanceId, "run");
    }
}
