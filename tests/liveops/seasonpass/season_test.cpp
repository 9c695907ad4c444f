// The season pass, without its views: points, stages, rewards, passes that are paid now or later,
// and the end.
#include "diagnostics/GivenConfig.h"
#include "economy/grants/GameItemsReceivedEvent.h"
#include "economy/grants/GameItemsSystem.h"
#include "economy/lives/ILivesFiller.h"
#include "economy/lives/LivesConfig.h"
#include "economy/lives/MaxLives.h"
#include "economy/shop/PurchasingSystem.h"
#include "economy/shop/ShopEvents.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "foundation/call_log.h"
#include "foundation/flows/flow.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/strings.h"
#include "level/next/IMainLevels.h"
#include "level/session/EndedAs.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "liveops/features/live_features.h"
#include "liveops/seasonpass/SeasonPassAttachments.h"
#include "liveops/seasonpass/SeasonPassRules.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"
#include "rewards/core/LoggingRewards.h"

#include <gtest/gtest.h>
#include <random>

void RegisterSeasonPassClasses();

namespace {
const GameItemId coin{"Inventory", "Coin"};

// Stages at 0, 10, 25 and 45 points, with coins for everybody and bombs for players with the pass.
constexpr auto fourStages = R"({"th": "Frost",
 "ss": {"_type_": "SeasonPassClientStagesSetups", "ss": [
  {"sn": 0, "rp": 0,  "fr": {"items": [{"id": "Inventory.Coin", "amount": 1}]}, "pr": {"items": [{"id": "Inventory.Bomb", "amount": 1}]}},
  {"sn": 1, "rp": 10, "fr": {"items": [{"id": "Inventory.Coin", "amount": 2}]}, "pr": {"items": []}},
  {"sn": 2, "rp": 15, "fr": {"items": [{"id": "Inventory.Coin", "amount": 4}]}, "pr": {"items": [{"id": "Inventory.Bomb", "amount": 2}]}},
  {"sn": 3, "rp": 20, "fr": {"items": [{"id": "Inventory.Coin", "amount": 8}]}, "pr": {"items": [{"id": "Inventory.Bomb", "amount": 4}]}}]},
 "ps": {"_type_": "SeasonPassClientPurchaseSetups", "ps": [
  {"pi": "season"}, {"pi": "season-plus", "sp": 2, "a": {"fs": 0, "ts": 2, "d": 2.5}}]}})";

// A store whose answer the test decides.
struct DecidedStore : IPurchaseHandler {
    const std::type_info& PurchaseType() const override { return typeid(IAPPurchase); }
    Routine Purchase(const ::Purchase&, std::string,
                     EnumeratorResult<CompletedPurchaseResult> result) override {
        while (!answer) co_yield NextStep;
        result.value.Success = *answer;
    }
    std::optional<bool> answer = true;
};

struct Purse : IGameItemConsumer {
    std::string DomainId() const override { return "Inventory"; }
    std::expected<void, std::string> CanConsumeGameItem(const GameItemAmount&) const override {
        return {};
    }
    std::expected<void, std::string> TryConsumeGameItem(const GameItemAmount& item,
                                                        const std::string&) override {
        held.Add(item);
        AddToLog("+" + std::to_string(item.amount) + item.id.item);
        return {};
    }
    GameItemAmountBag held;
};

struct Player : IMainLevels, ILivesFiller, LoggingRewardDisplays {
    int GetFarthestUnlockedLevelIndex() const override { return levelIndex; }
    int GetHumanNumberFromLevelIndex(int index) const override { return index + 1; }
    int MaxAvailableLevel() const override { return 99; }
    void FillAllLives(AnalyticsTag) override { AddToLog("lives"); }
    int levelIndex = 26;
};

struct AffectedItems : ILevelRewardsModifiersAffectedItemsProviderRegistryWriter {
    void Register(const ILevelRewardsModifiersAffectedItemsProvider&) override {}
};

// Everything that is destroyed when the game is closed.
struct SeasonGame {
    SeasonGame(LiveFeatures& t, IAnalytics& told, Player& player, Purse& purse,
               const GivenConfig<SeasonPassConfig>& config,
               const GivenConfig<SeasonPassClientConfig>& clientConfig)
        : items(told),
          selling(items.distributor, told),
          season(t.Features(), config, player, t.lifeCycle,
                 {items.consumers, items.infoProviders, items.amounts, items.distributor,
                  selling.shop, selling.purchasePriceFormatter},
                 told),
          rules(season, clientConfig, {maxLives, livesConfig, player}, items.distributor, levels,
                affectedItems, {player, player}, t.Features()) {
        items.consumers.Register(purse);
        selling.purchaseHandlersRegistry.RegisterPurchaseHandler(store);
        season.initializerRegistry.RegisterInitializer(rules.levelPoints);
    }
    GameItemsSystem items;
    PurchasingSystem selling;
    DecidedStore store;
    MaxLives maxLives;
    GivenConfig<LivesConfig> livesConfig;
    ILevelSessionEvents levels;
    AffectedItems affectedItems;
    SeasonPassSystemComposer season;
    SeasonPassRules rules;
};

struct SeasonTest : testing::Test, LiveFeatures {
    static void SetUpTestSuite() {
        static const bool registered = (RegisterSeasonPassClasses(), true);
        std::ignore = registered;
    }
    SeasonTest() {
        config->FeatureEnabled = true;
        config->LevelRequired = 27;
        clientConfig->LevelCompletedPoints = {{.PointsGiven = 5},
                                              {.levelDifficulty = LevelDifficulty::Hard}};
        clientConfig->VaultSetup = {true, {coin, 500}, 50, 100};
        Open();
    }
    void Open() {
        game.emplace(*this, told, player, purse, config, clientConfig);
        lifeCycle.BootWasCompleted();
        Frames(2);
    }
    // Closes the game and starts it again, with everything that it has saved.
    void Reopen() {
        game.reset();
        Restart();
        Open();
    }
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) FiberCtrl::Step();
    }

    FeatureDTO Run(int number, const std::string& metaData = fourStages) const {
        FeatureDTO run = RunOf("season-pass-2", number);
        run.Meta = JsonSerializer::Decode<Json>(metaData).value();
        run.MetaVersion = 2;
        return run;
    }
    bool Begin(int number = 1, const std::string& metaData = fourStages) {
        Send(std::vector{Run(number, metaData)});
        auto& activation = game->season.seasonPassFeatureActivation;
        if (!activation.ShouldActivateFeature()) return false;
        activation.ActivateFeature();
        game->season.introShownStorage.MarkIntroAsShown();
        Frames(2);
        TakeLog();
        return true;
    }
    void Give(const char* item, int amount, const char* origin) {
        game->items.distributor.Distribute({{.items = {{{"SeasonPass2", item}, amount}}}, origin});
    }
    void AddPoints(int points) { game->season.pointsStorage.AddPoints(points); }
    std::size_t Claimable() {
        return game->season.rewardModelFactory.Create()->GetClaimableRewards().size();
    }
    bool IsBought() { return game->season.seasonPassPurchaser.HasPurchasedSeasonPass(); }
    SeasonPassTypeCustomData& TypeState() {
        return game->season.seasonPassFeatureActivation.GetSeasonPassTypeCustomData();
    }
    SeasonPassInstanceCustomData& State() {
        return *game->season.seasonPassFeatureActivation.GetActiveSeasonPassInstanceCustomData();
    }
    void Win(const char* type, const char* difficulty, LevelState state = LevelState::Completed) {
        LevelSessionData data(ids);
        data.SetContext(LevelPlayingContext("Main", type, difficulty));
        data.AddCustomData<ILevelPlayStateReader>(std::make_shared<EndedAs>(state));
        game->levels.FinalResult.Raise(data);
    }

    RecordingAnalytics told{AddSeasonPassEvents, AddShopEvents,
                            [](EventClasses& classes) { classes.Add<GameItemsReceivedEvent>(); }};
    LevelSessionIdContainer ids;
    Player player;
    Purse purse;
    GivenConfig<SeasonPassConfig> config;
    GivenConfig<SeasonPassClientConfig> clientConfig;
    std::optional<SeasonGame> game;
};
}  // namespace

// ---------------------------------------------------------------- beginning
TEST_F(SeasonTest, BeginsAtTheRequiredLevel) {
    player.levelIndex = 25;
    EXPECT_FALSE(Begin());
    player.levelIndex = 26;
    config->FeatureEnabled = false;
    EXPECT_FALSE(Begin());
    config->FeatureEnabled = true;
    EXPECT_TRUE(Begin());
    EXPECT_EQ(State().LockedTiers, std::vector{1});
}

TEST_F(SeasonTest, DoesNotBeginWithBrokenStages) {
    const std::string sound = fourStages;
    const auto with = [&](std::string_view part, std::string_view other) {
        std::string text = sound;
        return text.replace(text.find(part), part.size(), other);
    };
    const std::pair<std::string, const char*> cases[] = {
        {with(R"("sn": 2)", R"("sn": 3)"), "there is a stage 3 in place of stage 2"},
        {with(R"("sn": 1)", R"("sn": 0)"), "there is a stage 0 in place of stage 1"},
        {with(R"("rp": 15)", R"("rp": -1)"), "stage 2 needs fewer points than the one before"},
        {R"({"th": "Frost"})", "there is no stage"},
    };
    RecordedLog log;
    for (const auto& [metaData, why] : cases) {
        EXPECT_FALSE(Begin(1, metaData)) << metaData;
        EXPECT_FALSE(game->season.seasonPassFeatureActivation.ShouldActivateFeature());
        const std::string told = log.Take();
        const std::size_t line = told.find("error SeasonPass2");
        ASSERT_NE(line, told.npos) << metaData;
        EXPECT_EQ(told.substr(line),
                  "error SeasonPass2: The season doesn't begin: " + std::string(why) + "\n");
    }
}

// ---------------------------------------------------------------- points and stages
TEST_F(SeasonTest, PointsLeadFromStageToStage) {
    Begin();
    const Connection stage =
        game->season.stageEvents.StageUnlocked.Connect([] { AddToLog("stage"); });
    const struct {
        int more, stage, missingForTwo;
        const char* told;
    } cases[] = {{0, 0, 25, ""},     {9, 0, 16, ""},  {1, 1, 15, "stage"}, {34, 2, 0, "stage"},
                 {1, 3, 0, "stage"}, {455, 3, 0, ""}, {-500, 0, 25, ""},   {60, 3, 0, ""}};
    for (const auto& one : cases) {
        AddPoints(one.more);
        EXPECT_EQ(game->season.stageResolver.GetCurrentStageNumber(), one.stage) << one.more;
        EXPECT_EQ(game->season.stageResolver.GetPointsNeededToUnlockStage(2), one.missingForTwo);
        EXPECT_EQ(TakeLog(), one.told) << one.more;
    }
    EXPECT_EQ(game->season.stageResolver.GetPointsNeededToUnlockStage(7), 0);
    AddPoints(std::numeric_limits<int>::max());
    EXPECT_EQ(game->season.pointsStorage.GetPoints(), std::numeric_limits<int>::max());
}

TEST_F(SeasonTest, WonLevelsCountOnceTheIntroWasSeen) {
    Win("Normal", "Normal");
    Begin();
    State().IntroShown = false;
    Win("Normal", "Normal");
    EXPECT_EQ(State().AccumulatedPoints, 0);
    State().IntroShown = true;
    Win("Normal", "Normal");
    Win("Normal", "Normal", LevelState::Failed);
    Win("Normal", "Hard");
    Win("any", "any");
    EXPECT_EQ(State().AccumulatedPoints, 1) << "5 is capped at 1, and hard levels give 0 here";
}

// ---------------------------------------------------------------- rewards
TEST_F(SeasonTest, EachRewardIsTakenOnce) {
    Begin();
    AddPoints(30);
    const auto model = game->season.rewardModelFactory.Create();
    const SeasonPassRewardState first = *model->GetRewardState({0, 0});
    game->season.rewardClaimer.ClaimReward(first);
    game->season.rewardClaimer.ClaimReward(first);
    game->season.rewardClaimer.ClaimReward(*model->GetRewardState({0, 1}));
    game->season.rewardClaimer.ClaimReward(*model->GetRewardState({3, 0}));
    EXPECT_EQ(TakeLog(), "+1Coin");
    EXPECT_EQ(State().RewardsCollected, std::vector<std::string>{"0-0"});
    EXPECT_EQ(Claimable(), 2u);
    Give("UnlockTier", 1, "Gift");
    EXPECT_EQ(Claimable(), 4u) << "one package is empty";
    EXPECT_FALSE(model->GetRewardState({4, 0}) || model->GetRewardState({0, 2}));
}

// ---------------------------------------------------------------- buying
TEST_F(SeasonTest, APassIsOfferedAsLongAsItBringsSomething) {
    const auto offered = [this] {
        std::string all;
        for (const auto& pass : game->season.purchaseFactory.GetPurchasablePasses())
            if (pass.IsAvailable) {
                all += pass.Identifier;
                for (const auto& item : pass.Purchase->Rewards.items)
                    all += " " + item.id.item + std::to_string(item.amount);
                all += ";";
            }
        return all;
    };
    EXPECT_EQ(offered(), "");
    Begin();
    EXPECT_EQ(offered(), "season UnlockTier1;season-plus UnlockTier1 Points25;");
    AddPoints(12);
    EXPECT_EQ(offered(), "season UnlockTier1;season-plus UnlockTier1 Points33;");
    AddPoints(13);
    EXPECT_EQ(offered(), "season UnlockTier1;");
    Give("UnlockTier", 1, "Gift");
    EXPECT_EQ(offered(), "");
    EXPECT_THROW(game->season.purchaseFactory.CreatePurchase("coins1"), std::invalid_argument);
}

TEST_F(SeasonTest, PurchaseReportsItsChangesInOrder) {
    Begin();
    const Connection bought =
        game->season.seasonPassPurchaser.SeasonPassPurchased.Connect([] { AddToLog("bought"); });
    auto& purchaser = game->season.seasonPassPurchaser;
    game->store.answer = {};
    purchaser.PurchaseSeasonPass(game->season.purchaseFactory.CreatePurchase("season-plus"));
    purchaser.PurchaseSeasonPass(game->season.purchaseFactory.CreatePurchase("season"));
    Frames(3);
    EXPECT_FALSE(IsBought());
    game->store.answer = false;
    Frames(3);
    EXPECT_EQ(TakeLog(), "");
    game->store.answer = true;
    told.Text();
    purchaser.PurchaseSeasonPass(game->season.purchaseFactory.CreatePurchase("season-plus"));
    Frames(3);
    EXPECT_EQ(TakeLog(), "lives bought");
    EXPECT_TRUE(IsBought());
    std::string ofSeason;
    for (const std::string_view line : Split(told.Text(), '\n'))
        if (line.starts_with("seasonPass2")) ofSeason += std::string(line) + "\n";
    EXPECT_EQ(ofSeason,
              "seasonPass2StageAchieved FeatureInstanceId=season-pass-2-1 Stage=2 Points=25 "
              "PurchasedSeasonPass=false\n"
              "seasonPass2ReceivePoints FeatureInstanceId=season-pass-2-1 TotalPoints=25 "
              "PurchasedSeasonPass=false\n"
              "seasonPass2Purchased FeatureInstanceId=season-pass-2-1 SeasonPassStage=2 "
              "Origin=MainView\n");
}

TEST_F(SeasonTest, APassThatIsPaidLaterCountsAsBought) {
    Begin();
    const Connection bought =
        game->season.seasonPassPurchaser.SeasonPassPurchased.Connect([] { AddToLog("bought"); });
    Give("UnlockTier", 1, "SeasonPass2");
    Give("Points", 10, "SeasonPass2");
    EXPECT_FALSE(IsBought()) << "all of its items must arrive first";
    Frames(2);
    EXPECT_TRUE(IsBought());
    EXPECT_EQ(TakeLog(), "lives bought");
    Frames(2);
    EXPECT_EQ(TakeLog(), "") << "once";
}

TEST_F(SeasonTest, LatePaymentSurvivesAKilledGame) {
    Begin();
    Give("UnlockTier", 1, "SeasonPass2");
    Reopen();
    Frames(2);
    EXPECT_TRUE(IsBought());
    EXPECT_EQ(TakeLog(), "lives");
}

TEST_F(SeasonTest, PurchasesBetweenSeasonsCountForTheNextOne) {
    Give("Points", 5, "LevelCompleted");
    Give("UnlockTier", 1, "SeasonPass2");
    Give("Points", 10, "SeasonPass2");
    Reopen();
    const SeasonPassTypeCustomData old = TypeState();
    ASSERT_EQ(old.OwedPayments.size(), 1u);
    Begin();
    EXPECT_TRUE(IsBought());
    EXPECT_EQ(State().AccumulatedPoints, 10);

    SeasonPassTypeCustomData merged;
    SeasonPassFeatureHandler().MergeFeatureTypeState(merged, TypeState(), old);
    EXPECT_TRUE(merged.OwedPayments.empty()) << "an old copy brings nothing back";
    SeasonPassFeatureHandler().MergeFeatureTypeState(merged, old, old);
    EXPECT_EQ(merged.OwedPayments.size(), 1u);
}

// A season whose time is up stays open until the player returns to the main screen, and may be
// merged before that.
TEST_F(SeasonTest, PurchasesAfterTheEndCountForTheNextSeason) {
    Begin();
    const auto pass = game->season.purchaseFactory.CreatePurchase("season-plus");
    Pass(3600);
    Give("Points", 5, "SpecialOffer_harbour");
    game->season.seasonPassPurchaser.PurchaseSeasonPass(pass);
    Frames(3);
    Features().OnFeaturesSynced.Raise();
    Reopen();
    EXPECT_FALSE(IsBought());
    EXPECT_EQ(State().AccumulatedPoints, 0);
    EXPECT_EQ(TakeLog(), "") << "the pass isn't reported as bought";
    EXPECT_EQ(game->rules.unclaimedRewardFlow.GrantRewardsAndEnd(),
              (std::vector<GameItemAmount>{{coin, 1}}));
    ASSERT_TRUE(Begin(2));
    EXPECT_TRUE(IsBought());
    EXPECT_EQ(State().AccumulatedPoints, 30);
}

TEST_F(SeasonTest, APassPaidAfterTheLastSecondStillOpensWhatWasReached) {
    Begin();
    Give("Points", 25, "Level");
    const auto pass = game->season.purchaseFactory.CreatePurchase("season");
    Pass(3600);
    game->season.seasonPassPurchaser.PurchaseSeasonPass(pass);
    Frames(3);
    EXPECT_TRUE(IsBought());
    EXPECT_EQ(game->rules.unclaimedRewardFlow.GrantRewardsAndEnd(),
              (std::vector<GameItemAmount>{{coin, 7}, {{"Inventory", "Bomb"}, 3}}));
    ASSERT_TRUE(Begin(2));
    EXPECT_FALSE(IsBought());
}

TEST_F(SeasonTest, PointsWaitForTheNextSeasonIfTheyWerePaidOrCameByALink) {
    Give("Points", 1, "EndlessOffer_Free_Tier2");
    Give("Points", 10, "EndlessOffer_IAP_Tier3");
    Give("Points", 20, "SpecialOffer_harbour");
    Give("Points", 40, "EngagementReward");
    Reopen();
    Begin();
    EXPECT_EQ(State().AccumulatedPoints, 70);
}

TEST_F(SeasonTest, GrantedPassAlsoOpensTheVault) {
    Begin();
    Give("UnlockTier", 1, "EndlessOffer_Coin_Tier3");
    Frames(3);
    EXPECT_TRUE(IsBought()) << "otherwise its vault would never open";
}

TEST_F(SeasonTest, GiftsOfSupportWaitForASeasonAndForPurchases) {
    const auto claim = [this](std::vector<ItemAmount> gifts) {
        SeasonPassSupportedAttachmentConsumer(game->items.consumers).AttachmentClaimed(gifts);
        return gifts.size();
    };
    EXPECT_EQ(claim({{"SeasonPass.UnlockPremium", 1}, {"Coin", 3}, {"SeasonPass.UnlockStage", 2}}),
              1u);
    Reopen();
    Begin();
    EXPECT_TRUE(IsBought());
    EXPECT_EQ(game->season.stageResolver.GetCurrentStageNumber(), 2);
    claim({{"SeasonPass.UnlockStage", 1}});
    EXPECT_EQ(State().AccumulatedPoints, 25) << "players never lose points";

    Pass(3600);
    game->season.seasonPassFeatureActivation.DeactivateFeature();
    ASSERT_TRUE(Begin(2));
    game->store.answer = {};
    game->season.seasonPassPurchaser.PurchaseSeasonPass(
        game->season.purchaseFactory.CreatePurchase("season"));
    claim({{"SeasonPass.UnlockPremium", 1}});
    game->store.answer = false;
    Frames(3);
    EXPECT_TRUE(IsBought()) << "the gift arrives even if the purchase fails";
}

// ---------------------------------------------------------------- the end
TEST_F(SeasonTest, UnclaimedRewardsArePaidOnceAtTheEnd) {
    Begin();
    AddPoints(45);
    game->season.rewardClaimer.ClaimReward(
        *game->season.rewardModelFactory.Create()->GetRewardState({3, 0}));
    Reopen();
    Pass(3600);
    ASSERT_TRUE(game->season.seasonPassFeatureActivation.ShouldDeactivateFeature());
    TakeLog();
    const auto paid = game->rules.unclaimedRewardFlow.GrantRewardsAndEnd();
    EXPECT_EQ(TakeLog(), "display +1Coin +2Coin +4Coin");
    EXPECT_EQ(paid, (std::vector<GameItemAmount>{{coin, 7}}));
    Reopen();
    EXPECT_FALSE(game->season.seasonPassFeatureActivation.HasActiveFeature());
    Send(std::vector{Run(1)});
    EXPECT_FALSE(game->season.seasonPassFeatureActivation.ShouldActivateFeature());
}

TEST_F(SeasonTest, FullVaultOnlyPaysPlayersWithThePass) {
    Begin();
    const struct {
        int points;
        bool isReached;
        int held, progress;
    } cases[] = {{44, false, 0, -1}, {45, true, 0, 0}, {165, true, 200, 20}, {295, true, 500, 0}};
    for (const auto& one : cases) {
        State().AccumulatedPoints = one.points;
        EXPECT_EQ(game->rules.vault.IsReached(), one.isReached) << one.points;
        EXPECT_EQ(game->rules.vault.GetVaultFillAmount(), one.held);
        EXPECT_EQ(game->rules.vault.GetCurrentStageProgress(), one.progress);
        EXPECT_TRUE(game->rules.vault.GetExtraRewards().empty());
    }
    State().SeasonPassPurchased = true;
    EXPECT_EQ(game->rules.vault.GetExtraRewards(), (std::vector<GameItemAmount>{{coin, 500}}));
    State().AccumulatedPoints = 294;
    EXPECT_TRUE(game->rules.vault.GetExtraRewards().empty()) << "it isn't full";
    const SeasonPassProgress progress = game->rules.progressResolver.GetCurrentProgress();
    EXPECT_TRUE(progress.ShowVaultProgress);
    EXPECT_EQ(progress.CurrentStagePoints, 49);
    State().AccumulatedPoints = 295;
    EXPECT_EQ(game->season.unclaimedRewards.GetPrizes().back().package.items,
              (std::vector<GameItemAmount>{{coin, 500}}))
        << "paid at the end of the season";
    clientConfig->VaultSetup = {true, {coin, 0}, 0, 100};
    EXPECT_EQ(game->rules.vault.GetVaultFillAmount(), 0);
    EXPECT_FALSE(game->rules.vault.IsEnabled());
}

// ---------------------------------------------------------------- two devices
TEST_F(SeasonTest, MergeCombinesTheSeasonsOfTwoDevices) {
    SeasonPassInstanceCustomData here, there, merged;
    here.AccumulatedPoints = 30;
    here.RewardsCollected = {"0-0", "1-0"};
    here.LockedTiers = {1};
    here.IntroShown = true;
    there.AccumulatedPoints = 45;
    there.RewardsCollected = {"1-0", "2-1", "2-1"};
    there.SeasonPassPurchased = true;
    SeasonPassFeatureHandler().MergeFeatureInstanceStates(merged, here, there);
    EXPECT_EQ(merged.AccumulatedPoints, 45);
    EXPECT_EQ(merged.RewardsCollected, (std::vector<std::string>{"0-0", "1-0", "2-1"}));
    EXPECT_TRUE(merged.LockedTiers.empty() && merged.SeasonPassPurchased && merged.IntroShown);
    SeasonPassFeatureHandler().MergeFeatureInstanceStates(merged, there, here);
    EXPECT_TRUE(merged.LockedTiers.empty() && merged.SeasonPassPurchased && merged.IntroShown);
}

// The second pass was paid for here, or on a machine that didn't have the first one yet.
TEST_F(SeasonTest, ASecondPassWaitsForTheNextSeasonWithItsStages) {
    const auto pay = [this] {
        Give("UnlockTier", 1, "SeasonPass2");
        Give("Points", 25, "SeasonPass2");
        Frames(2);
    };
    for (const bool isElsewhere : {false, true}) {
        const int first = isElsewhere ? 3 : 1;
        ASSERT_TRUE(Begin(first));
        pay();
        if (isElsewhere) {
            SeasonPassTypeCustomData there = TypeState(), merged;
            there.Passes.back().PaymentId = "another";
            SeasonPassFeatureHandler().MergeFeatureTypeState(merged, TypeState(), there);
            TypeState() = merged;
        } else {
            pay();
        }
        for (int i = 0; i < 2; ++i) {
            Features().OnFeaturesSynced.Raise();
            Reopen();
            EXPECT_EQ(State().AccumulatedPoints, 25);
            EXPECT_EQ(TypeState().OwedPayments.size(), 1u);
        }
        Pass(3600);
        game->season.seasonPassFeatureActivation.DeactivateFeature();
        ASSERT_TRUE(Begin(first + 1));
        EXPECT_TRUE(IsBought());
        EXPECT_EQ(State().AccumulatedPoints, 25);
        EXPECT_TRUE(TypeState().OwedPayments.empty());
        Pass(3600);
        game->season.seasonPassFeatureActivation.DeactivateFeature();
    }
}

// If a clock that was ahead has ended the season more than ten minutes early, the pass counts for
// the next season.
TEST_F(SeasonTest, PassOfAShortenedSeasonIsReturnedOnce) {
    const struct {
        int secondsLeft;
        std::size_t owed;
    } cases[] = {{3000, 1}, {500, 0}, {-60, 0}};
    int season = 0;
    for (const auto& [secondsLeft, owed] : cases) {
        ASSERT_TRUE(Begin(++season));
        const FeatureDTO run = Run(season);
        Give("UnlockTier", 1, "SeasonPass2");
        Give("Points", 25, "SeasonPass2");
        Frames(2);
        game->season.seasonPassFeatureActivation.DeactivateFeature();
        Pass(3600 - secondsLeft);
        const SeasonPassTypeCustomData other = TypeState();
        for (int i = 0; i < 3; ++i) {
            Send(std::vector{run});
            EXPECT_EQ(TypeState().OwedPayments.size(), owed) << secondsLeft;
            if (i == 0) Reopen();
        }
        SeasonPassTypeCustomData merged;
        SeasonPassFeatureHandler().MergeFeatureTypeState(merged, TypeState(), other);
        EXPECT_EQ(merged.OwedPayments.size(), owed);

        Pass(3600);
        ASSERT_TRUE(Begin(++season));
        EXPECT_EQ(IsBought(), owed == 1) << secondsLeft;
        EXPECT_EQ(State().AccumulatedPoints, owed ? 25 : 0);
        SeasonPassFeatureHandler().MergeFeatureTypeState(merged, TypeState(), merged);
        EXPECT_TRUE(merged.OwedPayments.empty()) << "even if another machine reports it again";
        Pass(3600);
        game->season.seasonPassFeatureActivation.DeactivateFeature();
    }
}

// If isEndPaid is false, the season was ended by another machine, which didn't have the pass.
TEST_F(SeasonTest, PassThatPaidNothingIsOwedOnce) {
    const struct {
        bool hasPresent, isEndPaid;
        std::size_t owed;
    } cases[] = {{false, false, 1}, {true, false, 0}, {false, true, 0}};
    int season = 0;
    for (const auto& [hasPresent, isEndPaid, owed] : cases) {
        ASSERT_TRUE(Begin(++season));
        Give("UnlockTier", 1, "SeasonPass2");
        Frames(2);
        if (hasPresent)
            game->season.rewardClaimer.ClaimReward(
                *game->season.rewardModelFactory.Create()->GetRewardState({0, 1}));
        const SeasonPassTypeCustomData other = TypeState();
        if (isEndPaid)
            game->season.seasonPassFeatureActivation.DeactivateFeature();
        else
            Features().DeactivateFeature(game->season.seasonPassFeatureHandler);
        for (int i = 0; i < 2; ++i) {
            Send(std::vector<FeatureDTO>());
            EXPECT_EQ(TypeState().OwedPayments.size(), owed);
            SeasonPassTypeCustomData merged;
            SeasonPassFeatureHandler().MergeFeatureTypeState(merged, other, TypeState());
            TypeState() = merged;
        }
        Pass(3600);
        ASSERT_TRUE(Begin(++season));
        EXPECT_EQ(IsBought(), owed == 1);
        EXPECT_TRUE(TypeState().OwedPayments.empty());
        game->season.seasonPassFeatureActivation.DeactivateFeature();
        Pass(3600);
    }
}

// The other machine ended the season before it had the pass, so it only paid the free rewards. The
// pass pays the rest, or moves to the next season if it hasn't paid anything yet.
TEST_F(SeasonTest, PassUnknownAtTheSeasonsEndIsKept) {
    const auto copy = [this] {
        return UserSettingsDTO{.PrivateSettings = Document().GetPrivateSettings(),
                               .PublicSettings = Document().GetPublicSettings()};
    };
    int season = 0;
    for (const bool hasPresent : {true, false}) {
        ASSERT_TRUE(Begin(++season));
        AddPoints(20);
        const UserSettingsDTO known = copy();
        Give("UnlockTier", 1, "SeasonPass2");
        Give("Points", 25, "SeasonPass2");
        Frames(2);
        if (hasPresent)
            game->season.rewardClaimer.ClaimReward(
                *game->season.rewardModelFactory.Create()->GetRewardState({0, 1}));
        const UserSettingsDTO bought = copy();
        ASSERT_TRUE(Document().Restore({known.PrivateSettings, known.PublicSettings}));
        game->rules.unclaimedRewardFlow.GrantRewardsAndEnd();
        const UserSettingsDTO ended = copy();
        ASSERT_TRUE(Document().Restore({bought.PrivateSettings, bought.PublicSettings}));
        Document().Set(known);
        EXPECT_EQ(Claimable(), hasPresent ? 6u : 7u);
        TakeLog();
        Document().MergeLocalWithData(ended);
        EXPECT_EQ(TakeLog(), hasPresent ? "display +4Coin +2Bomb +8Coin +4Bomb" : "");
        EXPECT_EQ(bool(game->rules.unclaimedRewardFlow.ShowLatePrizes()), hasPresent);
        Send(std::vector<FeatureDTO>());
        EXPECT_EQ(TypeState().OwedPayments.size(), hasPresent ? 0u : 1u);
        Pass(3600);
    }
}

// Goes back to the older save, then to the newer one, and back once more.
TEST_F(SeasonTest, EachSaveHasAPassOnce) {
    const auto goTo = [this](const SettingsTables& save) {
        const auto replaced = Document().GetSettings<FeatureManagerPersistableState>();
        ASSERT_TRUE(Document().Restore(save));
        KeepPassesOf(*replaced, *Document().GetSettings<FeatureManagerPersistableState>());
    };
    const auto pay = [this] {
        Give("UnlockTier", 1, "SeasonPass2");
        Give("Points", 25, "SeasonPass2");
        Frames(2);
    };
    const struct {
        bool isOfSeason, isPaid;
    } saves[] = {{false, false}, {true, false}, {false, true}};
    int season = 0;
    for (const auto& [isOfSeason, isPaid] : saves) {
        if (isPaid) pay();
        SettingsTables older = Document().UserSettingsToHashTable();
        ASSERT_TRUE(Begin(++season));
        if (isOfSeason) older = Document().UserSettingsToHashTable();
        if (!isPaid) pay();
        const SettingsTables newer = Document().UserSettingsToHashTable();
        const SeasonPassTypeCustomData other = TypeState();
        for (const SettingsTables& save : {older, newer, older}) {
            goTo(save);
            SeasonPassTypeCustomData merged;
            SeasonPassFeatureHandler().MergeFeatureTypeState(merged, TypeState(), other);
            EXPECT_TRUE(merged.OwedPayments.empty()) << "another machine still has it";
            Reopen();
            Begin(season);
            EXPECT_TRUE(IsBought());
            EXPECT_EQ(State().AccumulatedPoints, 25);
            EXPECT_TRUE(TypeState().OwedPayments.empty());
        }
        goTo(older);
        Pass(3600);
        Reopen();
        if (isOfSeason)
            EXPECT_EQ(game->rules.unclaimedRewardFlow.GrantRewardsAndEnd(),
                      (std::vector<GameItemAmount>{{coin, 7}, {{"Inventory", "Bomb"}, 3}}));
        ASSERT_TRUE(Begin(++season));
        EXPECT_FALSE(IsBought()) << "another machine may have taken the presents";
        if (isPaid) continue;
        goTo(older);
        EXPECT_TRUE(TypeState().OwedPayments.empty()) << "its season is over";
    }
}

// Both machines have paid for a pass, and one has ended the season: only the second pass is left.
TEST_F(SeasonTest, SecondPassIsLeftAfterTheSeasonEnds) {
    Begin();
    Give("UnlockTier", 1, "SeasonPass2");
    Frames(2);
    SeasonPassTypeCustomData other = TypeState(), merged;
    other.Passes.back().PaymentId = "another";
    game->season.seasonPassFeatureActivation.DeactivateFeature();
    SeasonPassFeatureHandler().MergeFeatureTypeState(merged, TypeState(), other);
    TypeState() = merged;
    Send(std::vector<FeatureDTO>());
    EXPECT_EQ(TypeState().OwedPayments.size(), 1u);
}

// Whichever machines merge, and however often, they all owe the same, and a season has one pass.
TEST_F(SeasonTest, MergesKeepEachExtraPassOnce) {
    std::mt19937 random(7);
    const auto any = [&](int count) { return int(random() % unsigned(count)); };
    const auto merge = [](const SeasonPassTypeCustomData& one,
                          const SeasonPassTypeCustomData& other) {
        SeasonPassTypeCustomData merged;
        SeasonPassFeatureHandler().MergeFeatureTypeState(merged, one, other);
        return merged;
    };
    const auto textOf = [](const SeasonPassTypeCustomData& state) {
        return JsonSerializer::Encode(JsonSerializer::ObjectToHashtable(state));
    };
    for (int round = 0; round < 100; ++round) {
        std::vector<SeasonPassTypeCustomData> machines(4);
        std::set<std::string> seasons;
        std::size_t paid = 0;
        for (SeasonPassTypeCustomData& machine : machines)
            for (const char* const season : {"spring", "summer"}) {
                if (any(3) == 0) continue;
                machine.Passes.push_back({std::to_string(++paid),
                                          {{"SeasonPass2", "UnlockTier"}, 1},
                                          any(3) * 10,
                                          season});
                seasons.insert(season);
            }
        SeasonPassTypeCustomData all;
        for (const SeasonPassTypeCustomData& machine : machines) all = merge(all, machine);
        EXPECT_EQ(all.OwedPayments.size(), paid - seasons.size());
        for (int i = 0; i < 40; ++i) {
            SeasonPassTypeCustomData& machine = machines[std::size_t(any(4))];
            machine = merge(machine, machines[std::size_t(any(4))]);
        }
        for (int i = 0; i < 2; ++i)
            for (SeasonPassTypeCustomData& machine : machines)
                machine = merge(machine, machines[std::size_t(i)]);
        for (SeasonPassTypeCustomData& machine : machines)
            EXPECT_EQ(textOf(merge(machine, machines[0])), textOf(all)) << round;
    }
}

TEST_F(SeasonTest, WinsCountOnceInAMergedSeason) {
    Send(std::vector{Run(1)});
    const auto& handler = game->season.seasonPassFeatureHandler;
    Features().ActivateFeature(handler);  // as if it had begun on another device
    for (int i = 0; i < 2; ++i) Features().OnFeaturesSynced.Raise();
    State().IntroShown = true;
    Win("Normal", "Normal");
    EXPECT_EQ(State().AccumulatedPoints, 1);
    Features().DeactivateFeature(handler);
    Begin(2);
    Win("Normal", "Normal");
    EXPECT_EQ(State().AccumulatedPoints, 1);
}
