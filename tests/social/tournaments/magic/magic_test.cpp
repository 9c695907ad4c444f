// A run of Shimmerfest from joining to its prize. The test provides the service's answers.
#include "cloud/accounts/DeviceState.h"
#include "cloud/accounts/FakeAccount.h"
#include "cloud/profiles/IProfileAvatars.h"
#include "cloud/profiles/RandomNames.h"
#include "diagnostics/GivenConfig.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/InventoryInMemory.h"
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryService.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "foundation/call_log.h"
#include "foundation/text/format.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/metrics/ILevelAttemptsTracker.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "liveops/entrypoints/VisualReminders.h"
#include "liveops/features/live_features.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "social/tournaments/common/TournamentEvents.h"
#include "social/tournaments/magic/MagicTournamentSystem.h"

#include <gtest/gtest.h>

using namespace tournaments;

namespace {
GameItemsPackage Coins(int amount) {
    return {.items = {{{"Inventory", InventoryItem::Coin}, amount}}};
}

struct Device : FakeAccount {
    const CloudDevice* GetCloudDevice() const override { return &device; }
    CloudDevice device;
};

// Everything that Shimmerfest needs from other modules.
struct Surroundings : IAssetBundleProvider,
                      IInternetConnectionStatus,
                      ILevelAttemptsTracker,
                      IProfileAvatars,
                      ILevelRewardsModifiersMultiplierForCurrentAttempt,
                      ILevelRewardsModifiersAffectedItemsReminderWriter,
                      ILevelRewardsModifiersAffectedItemsProviderRegistryWriter,
                      IVisualRewardFactory,
                      IGameItemsDistributor,
                      IShopViewFlowFactory {
    bool CanGetBundle(const AssetIdentifier&) const override { return true; }
    std::shared_ptr<IAssetBundle> Get(const AssetIdentifier&) override { return {}; }
    bool IsConnected() const override { return isConnected; }
    int GetAttemptsAtLatestLevel() const override { return 2; }
    std::vector<const AvatarSprite*> GetAllAvatarSprites() const override { return {}; }
    std::vector<const AvatarFrame*> GetAllAvatarFrames() const override { return {}; }
    int Multiplier() const override { return multiplier; }
    bool IsAffected(std::string_view) const override { return false; }
    void SetAffected(std::string item) override { AddToLog(item); }
    void Clear() override {}
    void Register(const ILevelRewardsModifiersAffectedItemsProvider&) override {}
    std::shared_ptr<VisualReward> CreateVisualReward(
        std::shared_ptr<const RewardPackage> package) override {
        return std::make_shared<VisualReward>(package);
    }
    void Distribute(const GameItemsDistributionPackage& given) override {
        for (const GameItemAmount& item : given.package.items)
            AddToLog(Format("{0} {1}", item.amount, item.id.item));
        commonName = given.commonName;
    }
    std::shared_ptr<IFlow> CreateFlow(int coinsNeeded) override {
        struct Shop : IFlow {
            Routine Run() override { co_return; }
        };
        AddToLog(Format("shop {0}", coinsNeeded));
        return std::make_shared<Shop>();
    }
    bool isConnected = true;
    int multiplier = 1;
    std::string commonName;  // of the latest grant
};

struct MagicTournamentTest : testing::Test, LiveFeatures {
    MagicTournamentTest()
        : LiveFeatures([](SettingsSections& sections) {
              sections.Add<Inventory::PersistableState>("in", Table::Private);
          }) {
        config->FeatureEnabled = true;
        config->LevelRequired = 37;
        config->FakePlayersWinningScoreThreshold = 150;
        config->FakePlayersWinningCount = 2;
        config->MaxRealPlayers = 2;
        config->RankRewards = {{1, 1, Coins(300)}, {2, 3, Coins(100)}};
        config->DefaultRewards = Coins(25);
        config->StartRewards = Coins(7);
        config->AllowRetry = true;
        config->RetryCost = 300;
        account.profile = {.Id = "ada", .Name = "Ada"};
        progress.SetProgress(36);
        identifiers.identifiers.map = {{"MagicTournament", {"MagicTournamentDefault"}}};
    }

    void Begin() {
        FeatureDTO run = RunOf("magic-tournament", 1);
        run.Meta = Json::Table({{"TournamentDurationMinutes", 10}});
        Send({run});
        ASSERT_TRUE(magic.activation.ShouldActivateFeature());
        magic.activation.ActivateFeature();
    }

    static Json ScoreOf(int points) {
        return Json::Table({{"stages", Json::List({Json::Table({{"score", points}})})}});
    }
    template <class Result> Result MakeAnswer(std::vector<std::pair<const char*, int>> all) const {
        Result result;
        result.Entry.emplace().Profile = "ada";
        result.Entry->TournamentId = 5;
        result.Competitors.emplace().Profiles.emplace();
        for (const auto& [id, points] : all) {
            result.Competitors->Entries.push_back({id, id, ScoreOf(points)});
            result.Competitors->Profiles->push_back({.Id = id, .UserName = id});
            if (std::string_view(id) == "ada") result.Entry->Score = ScoreOf(points);
        }
        return result;
    }
    void AnswerStatus(std::vector<std::pair<const char*, int>> all, int returnCode = 0) {
        auto status = MakeAnswer<GenericTournamentProfileStatusResult>(std::move(all));
        status.EndAt = end;
        service.Answer(Endpoints::GenericTournamentProfileStatus, status, returnCode);
    }
    void AnswerPresent(PresentResultEnum how, std::vector<std::pair<const char*, int>> all) {
        auto result = MakeAnswer<GenericTournamentProfilePresentResult>(std::move(all));
        result.PresentResult = how;
        service.Answer(Endpoints::GenericTournamentProfilePresent, result);
    }
    void Join() {
        end = Now() + 600;
        auto joined = MakeAnswer<GenericTournamentProfileStatusResult>({{"ada", 0}});
        joined.EndAt = end;
        service.Answer(Endpoints::GenericTournamentProfileJoin, joined);
        RunToEnd(magic.cloud.JoinTournament({}));
        ASSERT_TRUE(magic.model.IsRunning());
        AnswerStatus({{"ada", 0}});
    }
    int SentTotal() const {
        const auto sent = service.LastRequest(Endpoints::GenericTournamentProfileSubmit);
        return int(sent.Score.Find("stages")->Items().at(0).Find("score")->Integer());
    }

    void Play(int tokens, bool isWon) {
        LevelSessionData session(sessionId);
        sessions.AttemptStarted.Raise(session);
        if (levels.board.IsCounting() && tokens > 0) levels.board.Collect({}, tokens);
        session.SetCompletedStatus(isWon);
        sessions.FinalResult.Raise(session);
        sessions.SessionEnded.Raise(session);
        notes += Notes();
        FiberCtrl::Step();
    }
    std::string Notes() {
        std::string text;
        while (const auto note = reminders.ClaimNextReminder<LevelCompletedRewardReminder>())
            text += Format("{0}+{1} ", note->Item().startAmount, note->AddedAmount());
        return text;
    }
    std::string Board() const {
        std::string text;
        if (const auto board = magic.model.Leaderboard())
            for (const TournamentLeaderboardEntry& entry : board->Entries())
                text += Format("{0}{1} ", entry.IsLocalUser() ? "you " : "", entry.Score);
        return text;
    }

    int end = 0;
    std::string notes;  // for the screens after a win
    GivenConfig<MagicTournamentConfig> config;
    GivenConfig<TimeLimitedTournamentCommonConfig> common;
    Surroundings around;
    Device account;
    RecordingAnalytics told{[](EventClasses& events) {
        AddTournamentEvents(events);
        AddTimeLimitedTournamentEvents(events);
    }};
    ProgressionInMemory progress;
    InventoryInMemory inventory;
    VisualReminders reminders;
    RandomNamesProvider names;
    FeatureAssetIdentifiers identifiers;
    ViewAssetLinker linker;
    Event<> modelsAreOutdated;
    const FeatureAssetsServices art{identifiers, around, linker, modelsAreOutdated};
    const MagicTournamentAssets assets{art};
    LevelSessionIdContainer sessionId;
    ILevelSessionEvents sessions;
    TimeLimitedTournamentSystem framework{common, service.requests, account};
    const MagicTournamentRulesServices rules{framework, Features(), Document(), config,
                                             assets,    progress,   around,     account,
                                             told,      around,     names,      around};
    MagicTournamentSystem magic{rules};
    const MagicTournamentLevelServices levelServices{magic,     framework, sessions, around,
                                                     reminders, around,    around};
    MagicTournamentLevels levels{levelServices};
    MagicTournamentRewards rewards{magic.activation, magic.model, config,
                                   around,           around,      Document()};
    MagicTournamentRepeatChecker checker{magic.activation, magic.model, config};
    MagicTournamentRepeater repeater{inventory, around, rewards, checker, Document()};
};
}  // namespace

TEST_F(MagicTournamentTest, OnlyWonLevelsOfAJoinedRunGivePoints) {
    Begin();
    Play(9, true);
    EXPECT_EQ(magic.model.Score(), 0) << "the player hasn't joined";
    Join();
    Play(9, false);
    EXPECT_EQ(magic.model.Score(), 0) << "the level was lost";
    around.multiplier = 3;
    Play(9, true);
    EXPECT_EQ(magic.model.Score(), 27);
    Play(0, true);
    EXPECT_EQ(notes, "0+27 ") << "before anything was sent";

    around.multiplier = 1;
    LevelSessionData session(sessionId);
    around.isConnected = false;
    sessions.AttemptStarted.Raise(session);
    EXPECT_TRUE(levels.board.IsCounting()) << "the total is sent later";
    levels.board.Collect({}, 4);
    session.SetCompletedStatus(true);
    sessions.FinalResult.Raise(session);
    FiberCtrl::Step();
    EXPECT_FALSE(levels.board.IsCounting()) << "what goes off after a win doesn't count";
    EXPECT_EQ(magic.model.Score(), 31) << "the level was played without a connection";
    Pass(601);
    Play(5, true);
    EXPECT_EQ(magic.model.Score(), 31) << "the run is over";
}

TEST_F(MagicTournamentTest, ScoreIsKeptIfTheServiceHasALowerOne) {
    Begin();
    Join();
    service.Answer(Endpoints::GenericTournamentProfileSubmit, {}, 1);
    RunToEnd(magic.cloud.SubmitScore(100, {}));
    RunToEnd(magic.cloud.SubmitScore(30, {}));
    EXPECT_EQ(magic.model.Score(), 130);
    EXPECT_EQ(magic.model.LastScore(), 100);

    AnswerStatus({{"ada", 100}});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_EQ(magic.model.Leaderboard()->GetUserScore(), 130);
    service.Answer(Endpoints::GenericTournamentProfileSubmit, {});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_EQ(SentTotal(), 130) << "missing points are sent again";
    AnswerStatus({{"ada", 150}});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_EQ(magic.model.Score(), 150) << "from the other device";
    end -= 60;
    AnswerStatus({{"ada", 150}});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_EQ(magic.timeModel.TournamentEndTimestamp(), end);
}

TEST_F(MagicTournamentTest, BoardKeepsTheSameFivePlayers) {
    Begin();
    Join();
    AnswerStatus({{"ada", 20}, {"ben", 70}, {"cleo", 60}, {"dora", 50}});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    const std::string before = Board();
    EXPECT_TRUE(before.starts_with("70 60 ")) << before;
    EXPECT_EQ(magic.model.Leaderboard()->Entries().size(), 5) << before;
    AnswerStatus({{"eve", 90}, {"ada", 20}, {"ben", 70}, {"cleo", 60}});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_EQ(Board(), before) << "Eve joined later";

    magic.Simulate(true);
    magic.model.SetScore(500);
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_TRUE(Board().starts_with("you 500 ")) << Board();
    EXPECT_EQ(magic.model.Leaderboard()->Entries().size(), 5);
}

TEST_F(MagicTournamentTest, BoardHasFiveRowsEvenWithMoreRealPlayers) {
    config->MaxRealPlayers = 9;
    Begin();
    Join();
    AnswerStatus({{"ben", 70}, {"cleo", 60}, {"dora", 50}, {"eve", 40}, {"finn", 30}, {"ada", 20}});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_EQ(Board(), "70 60 50 40 you 20 ");
}

// The prize isn't paid for an earlier rank, or before the service has confirmed the end.
TEST_F(MagicTournamentTest, PaysThePrizeOfTheFinalRankOnce) {
    Begin();
    Join();
    AnswerStatus({{"ada", 200}, {"ben", 20}});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_EQ(magic.model.Rank(), 1);
    AnswerStatus({});  // the answer is incomplete
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    RunToEnd(magic.cloud.SubmitScore(0, {}));
    EXPECT_EQ(magic.model.Rank(), 1);
    Pass(601);
    AnswerStatus({}, 1);
    AnswerPresent(PresentResultEnum::TournamentActive, {{"ada", 200}, {"ben", 20}});
    RunToEnd(magic.cloud.EndTournament({}));
    auto withoutProfiles =
        MakeAnswer<GenericTournamentProfilePresentResult>({{"ada", 200}, {"ben", 20}});
    withoutProfiles.PresentResult = PresentResultEnum::Presented;
    withoutProfiles.Competitors->Profiles.reset();
    service.Answer(Endpoints::GenericTournamentProfilePresent, withoutProfiles);
    RunToEnd(magic.cloud.EndTournament({}));
    TakeLog();
    EXPECT_FALSE(rewards.ClaimEnd() || rewards.EndRewardClaimed());

    AnswerPresent(PresentResultEnum::PreviouslyPresented, {{"ada", 200}, {"ben", 900}});
    RunToEnd(magic.cloud.EndTournament({}));
    EXPECT_EQ(magic.model.Rank(), 2);
    EXPECT_TRUE(rewards.ClaimEnd());
    EXPECT_FALSE(rewards.ClaimEnd());
    EXPECT_EQ(TakeLog(), "100 Coin");
    EXPECT_TRUE(rewards.EndRewardClaimed());

    Inventory::NoteCommonPresent(Document(), rewards.MakePrizeId("place"), {});
    magic.activation.Data()->HasClaimedTournamentReward = false;
    EXPECT_FALSE(rewards.ClaimEnd());
    EXPECT_TRUE(rewards.EndRewardClaimed());
    EXPECT_EQ(TakeLog(), "") << "it was paid before a merge restarted this run";
}

// Once players have seen the end, the service accepts no more points from them.
TEST_F(MagicTournamentTest, RequestsTheResultAfterAllPointsWereSent) {
    Begin();
    Join();
    service.Answer(Endpoints::GenericTournamentProfileSubmit, {}, -18);
    RunToEnd(magic.cloud.SubmitScore(200, {}));
    Pass(601);
    AnswerPresent(PresentResultEnum::Presented, {{"ada", 200}, {"ben", 20}});
    RunToEnd(magic.cloud.EndTournament({}));
    EXPECT_FALSE(magic.model.FinalRankPresented());
    service.Answer(Endpoints::GenericTournamentProfileSubmit, {});
    AnswerStatus({{"ada", 200}, {"ben", 20}});
    RunToEnd(magic.cloud.EndTournament({}));
    EXPECT_EQ(SentTotal(), 200);
    EXPECT_TRUE(magic.model.FinalRankPresented() && magic.model.IsScoreSent());
    EXPECT_EQ(magic.model.Rank(), 1);
}

TEST_F(MagicTournamentTest, PlayersWithoutAnEntryGetNoPrize) {
    Begin();
    Join();
    Pass(601);
    service.Answer(Endpoints::GenericTournamentProfilePresent,
                   {.PresentResult = PresentResultEnum::NoValidEntry});
    RunToEnd(magic.cloud.EndTournament({}));
    TakeLog();
    EXPECT_FALSE(rewards.ClaimEnd());
    EXPECT_TRUE(rewards.EndRewardClaimed());
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(MagicTournamentTest, PrizeOfASignedOutPlayerIsKeptUntilTheNextRun) {
    Begin();
    Join();
    Pass(3700);
    account.profile.Id = "guest";
    service.Answer(Endpoints::GenericTournamentProfilePresent,
                   {.PresentResult = PresentResultEnum::NoValidEntry});
    RunToEnd(magic.cloud.EndTournament({}));
    EXPECT_FALSE(rewards.EndRewardClaimed());
    Send({RunOf("magic-tournament", 2)});
    RunToEnd(magic.cloud.EndTournament({}));
    EXPECT_TRUE(rewards.EndRewardClaimed());
    EXPECT_FALSE(WasJoined(*Features().GetAllActivatedFeatures().front()))
        << "another machine may still pay it";
}

TEST_F(MagicTournamentTest, ServiceRestoresTheJoinedProfileOfOlderVersions) {
    Begin();
    Join();
    magic.activation.Data()->JoinedProfileId.clear();
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    EXPECT_EQ(magic.activation.Data()->JoinedProfileId, "ada");
    MagicTournamentInstanceCustomData merged, before = *magic.activation.Data();
    before.JoinedProfileId.clear();
    before.Score = 5;
    MagicTournamentFeatureHandler().MergeFeatureInstanceStates(merged, *magic.activation.Data(),
                                                               before);
    EXPECT_EQ(merged.JoinedProfileId, "ada");
}

// One call pays the prize of the last run and prepares a new one, which still has to be joined.
TEST_F(MagicTournamentTest, RetryPaysThePreviousPrizeAndCostsOnlyOnce) {
    Begin();
    Join();
    TakeLog();
    EXPECT_TRUE(rewards.ClaimStart());
    EXPECT_FALSE(rewards.ClaimStart());
    Pass(601);
    const EnumeratorResult<bool> granted;
    inventory.held[InventoryItem::Coin] = 500;
    RunToEnd(repeater.TryAndRepeatTournament(granted));
    EXPECT_FALSE(granted) << "the prize isn't known yet, and would be lost";
    AnswerPresent(PresentResultEnum::Presented, {{"ada", 200}, {"ben", 20}});
    RunToEnd(magic.cloud.EndTournament({}));
    inventory.held[InventoryItem::Coin] = 299;
    RunToEnd(repeater.TryAndRepeatTournament(granted));
    EXPECT_FALSE(granted);
    inventory.held[InventoryItem::Coin] = 500;
    RunToEnd(repeater.TryAndRepeatTournament(granted));
    EXPECT_TRUE(granted);
    EXPECT_EQ(TakeLog(), "7 Coin shop 300 300 Coin");
    EXPECT_EQ(inventory.GetAmount(InventoryItem::Coin), 200);
    EXPECT_FALSE(magic.model.JoinedTournament() || rewards.EndRewardClaimed());
    EXPECT_TRUE(checker.RepeatingTournament() && checker.IsWaitingToBeJoined());
    EXPECT_FALSE(checker.CanRepeatTournament());
    EXPECT_EQ(magic.model.Score(), 0);
    EXPECT_TRUE(rewards.ClaimEnd()) << "paid, but not shown yet";
    checker.SetRepeatingTournament(false);
    EXPECT_TRUE(checker.IsWaitingToBeJoined()) << "the player hasn't joined yet";
    TakeLog();
    repeater.RefundRetry();
    EXPECT_EQ(TakeLog(), "300 Coin");
    EXPECT_EQ(around.commonName, "magic-tournament-1 retry 1")
        << "another device may also refund it";
    Join();
    EXPECT_FALSE(checker.IsWaitingToBeJoined());
}

TEST_F(MagicTournamentTest, AnswersForAnEarlierRunAreIgnored) {
    Begin();
    Join();
    AnswerStatus({{"ada", 20}, {"ben", 70}});
    RunToEnd(magic.cloud.UpdateLeaderboard({}));
    AnswerPresent(PresentResultEnum::Presented, {{"ada", 20}, {"ben", 70}});
    Fiber ending(magic.cloud.EndTournament({}), FiberBucket::Manual);
    ASSERT_TRUE(ending.Step());
    checker.RepeatTournament();
    while (ending.Step()) {
    }
    EXPECT_FALSE(magic.model.FinalRankPresented() || rewards.ClaimEnd());
    EXPECT_EQ(magic.model.Rank(), 0);
    Join();
    EXPECT_EQ(Board(), "") << "there are no standings for the new run yet";
}

TEST_F(MagicTournamentTest, SigningInRejoinsWithTheCurrentScore) {
    Begin();
    Join();
    RunToEnd(magic.cloud.SubmitScore(40, {}));
    rewards.ClaimStart();
    account.LogIn("u1");
    EXPECT_FALSE(magic.model.JoinedTournament());
    EXPECT_EQ(magic.model.Score(), 40);
    EXPECT_FALSE(rewards.ClaimStart());
}

TEST(MagicTournamentRun, IsForgottenUnlessThisProfileHasJoined) {
    const struct {
        const char *joinedAs, *profile;  // guests may have no profile
        bool isJoined;
    } cases[] = {
        {"ada", "ada", true}, {"ada", "guest", false}, {"ada", "", false}, {"", "", false}};
    for (const auto& c : cases) {
        MagicTournamentInstanceCustomData run;
        run.JoinedInstanceId = "run";
        run.JoinedProfileId = c.joinedAs;
        run.ForgetOtherProfiles(c.profile);
        EXPECT_EQ(run.WasJoined(), c.isJoined) << c.joinedAs << " " << c.profile;
    }
}

// The save with more paid retries wins. If both have the same number, a claim on either device
// counts, unless only the other device has joined.
TEST(MagicTournamentMerge, NoDevicePaysWhatTheOtherHasPaid) {
    using Data = MagicTournamentInstanceCustomData;
    const auto copy = [](const char* joined, int retries, int score, bool isPaid) {
        Data data;
        data.JoinedInstanceId = joined;
        data.TournamentRepeatCounter = retries;
        data.Score = score;
        data.HasClaimedTournamentReward = isPaid;
        return data;
    };
    const struct {
        Data ours, theirs;
        int score;
        bool isPaid;
    } cases[] = {{copy("a", 0, 10, false), copy("a", 0, 20, true), 20, true},
                 {copy("a", 0, 10, true), copy("a", 0, 20, false), 20, true},
                 {copy("a", 1, 10, false), copy("a", 0, 20, true), 10, false},
                 {copy("", 0, 10, false), copy("a", 1, 5, false), 5, false},
                 {copy("", 0, 10, false), copy("a", 0, 5, false), 10, false},
                 {copy("", 0, 0, true), copy("a", 0, 5, false), 5, false},
                 {copy("a", 0, 5, false), copy("", 0, 0, true), 5, false}};
    for (const auto& c : cases) {
        Data merged;
        MagicTournamentFeatureHandler().MergeFeatureInstanceStates(merged, c.ours, c.theirs);
        EXPECT_EQ(merged.Score, c.score);
        EXPECT_EQ(merged.HasClaimedTournamentReward, c.isPaid);
        EXPECT_EQ(merged.JoinedInstanceId, "a") << "its prize is still due";
    }
}
