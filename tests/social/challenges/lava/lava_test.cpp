// How levels change a sprint, who is in the field, and which screen follows which.
#include "cloud/accounts/FakeAccount.h"
#include "cloud/profiles/IProfileAvatars.h"
#include "level/session/EndedAs.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "rewards/core/LoggingRewards.h"
#include "social/challenges/elimination/battle_royale_run.h"
#include "social/challenges/lava/FloorIsLavaAnalytics.h"
#include "social/challenges/lava/FloorIsLavaDropRates.h"
#include "social/challenges/lava/FloorIsLavaEvents.h"
#include "social/challenges/lava/FloorIsLavaFeatureOutcome.h"
#include "social/challenges/lava/FloorIsLavaLevelEvents.h"
#include "social/challenges/lava/FloorIsLavaPrize.h"
#include "social/challenges/lava/FloorIsLavaReadiness.h"
#include "ui/views/stack/IViewPresentation.h"

namespace {
using State = BattleRoyaleProgressionState;

struct Service : IInternetConnectionStatus {
    bool IsConnected() const override { return isThere; }
    bool isThere = true;
};

struct Ready : IFloorIsLavaReadyQuery {
    explicit Ready(const IBattleRoyaleActivator& activator) : activator(activator) {}
    bool CanShowFeature() const override { return IsReady(); }
    bool IsReady() const override { return activator.IsActive(); }
    const IBattleRoyaleActivator& activator;
};

struct Faces : IProfileAvatars {
    Faces() {
        for (const char* const id : {"a", "b", "c", "d", "e", "f", "g", "h"})
            sprites.emplace_back().id = id;
    }
    std::vector<const AvatarSprite*> GetAllAvatarSprites() const override {
        std::vector<const AvatarSprite*> all;
        for (const AvatarSprite& sprite : sprites) all.push_back(&sprite);
        return all;
    }
    std::vector<const AvatarFrame*> GetAllAvatarFrames() const override { return {}; }
    std::vector<AvatarSprite> sprites;
};

struct Presents : LoggingRewardDisplays {
    Flow CreateAutoOpenFlow(Reward) override { return std::make_shared<LoggingFlow>("shown"); }
    Flow CreateAutoOpenClaimFlow(Reward) override { return std::make_shared<LoggingFlow>("late"); }
};

struct Dialogs : ISharedViewControllersFactory {
    struct Dialog : IBasicDialogViewController {
        explicit Dialog(const bool& isAnswered) : isAnswered(isAnswered) {}
        void ShowView(const std::string& header, const std::string&, const std::string&,
                      const std::string&) override {
            AddToLog(header);
        }
        Routine WaitForResultAndClose(EnumeratorResult<BasicDialogResult>) override {
            while (!isAnswered) co_yield NextStep;
        }
        const bool& isAnswered;
    };
    std::unique_ptr<IBasicDialogViewController> CreateBasicDialogViewController() override {
        return std::make_unique<Dialog>(isAnswered);
    }
    std::unique_ptr<ISpinnerViewController> CreateSpinnerViewController() override { return {}; }
    bool isAnswered = true;
};

struct Presentation : IViewPresentation {
    void ShowView(IView&) override {}
    void CloseAndDestroyView(IView&, Animate) override {}
    Routine WaitForAnimatingViews() override { return {}; }
};

// The intro starts a sprint, unless begins is false.
struct Views : IFloorIsLavaViews {
    explicit Views(IBattleRoyaleSprintStarter& sprints) : sprints(sprints) {}
    Routine ShowIntroView(IViewPresentation&, EnumeratorResult<bool> hasActivated) override {
        AddToLog("intro");
        if (begins) sprints.StartSprint();
        hasActivated.value = begins;
        co_return;
    }
    Routine ShowLobbyView(IViewPresentation&) override { return Show("lobby"); }
    Routine ShowMainView(IViewPresentation&) override { return Show("field"); }
    Routine ShowRewardView(IViewPresentation&) override { return Show("prize"); }
    static Routine Show(const char* view) {
        AddToLog(view);
        co_return;
    }
    IBattleRoyaleSprintStarter& sprints;
    bool begins = true;
};

constexpr auto halves = R"(, "customSettings": {"_type_": "FloorIsLavaCustomSettings",
    "fsr": {"f": 50, "t": 51}, "psr": [{"f": 90, "t": 90}]})";

struct LavaTest : BattleRoyaleRun {
    LavaTest() : BattleRoyaleRun(AddFloorIsLavaEvents) { account.profile.Avatar.Id = "me"; }

    static void SetUpTestSuite() {
        Kinds<BattleRoyaleCustomSettings>::Add<FloorIsLavaCustomSettings>(
            "FloorIsLavaCustomSettings");
    }
    void Begin(const std::string& settings = halves) { BattleRoyaleRun::Begin(plain + settings); }

    // Plays W(on), L(ost) and G(iven up) levels.
    std::string Play(std::string_view results, std::string_view context = "Main") {
        for (const char result : results) {
            LevelSessionData session(sessionId);
            session.SetContext(LevelPlayingContext(context));
            session.AddCustomData<ILevelPlayStateReader>(
                std::make_shared<EndedAs>(result == 'W'   ? LevelState::Completed
                                          : result == 'L' ? LevelState::Failed
                                                          : LevelState::Abandoned));
            sessions.FinalResult.Raise(session);
        }
        return At();
    }
    static std::string Text(const std::vector<FloorIsLavaAvatar>& avatars) {
        std::string text;
        for (const FloorIsLavaAvatar& one : avatars) text += one.ImageId;
        return text;
    }
    std::string LogOf(Routine flow) {
        Fiber(std::move(flow), FiberBucket::Manual).StepUntilTerminated();
        return TakeLog();
    }

    LevelSessionIdContainer sessionId;
    ILevelSessionEvents sessions;
    FakeAccount account;
    Faces faces;
    Service service;
    Ready ready{rules.activator};
    FloorIsLavaAvatarSeedRetriever seeds{rules.activator, rules.state};
    FloorIsLavaAvatarGenerator avatars{account, faces, rules.state, seeds};
    FloorIsLavaDropRateCalculator rates{rules.state, rules.state, rules.activator, told};
    FloorIsLavaDropRateCalculatorWithReRoll secondChance{rates, rules.state};
    FloorIsLavaEliminationAlgorithm elimination{rules.state, rules.state, rules.elimination,
                                                secondChance, told};
    FloorIsLavaViewAnimationState before{avatars, rules.state, rules.events, rules.activator};
    FloorIsLavaLevelEvents levelEvents{sessions, rules.sprints, rules.state, ready,
                                       before,   elimination,   service};
    const FloorIsLavaAnalyticsListener listener{told, rules.activator, rules.state, rules.events};
    Presents presents;
    FloorIsLavaPrize prize{rules.rewards, rules.state, rules.activator, presents, presents};
    Presentation presentation;
    Dialogs dialogs;
    Views views{rules.sprints};
    const FloorIsLavaFlowServices services{views,   presentation, rules.state, rules.activator,
                                           service, account,      dialogs,     before};
    const FloorIsLavaFlows flows{services};
};
}  // namespace

TEST_F(LavaTest, SprintEndsWithTheFirstLostLevel) {
    Begin();
    EXPECT_EQ(Play("WL"), "Ready 0/0");
    rules.sprints.StartSprint();
    EXPECT_EQ(Play("W", "VideoMatchLevel"), "InProgress 0/10");
    EXPECT_EQ(Play("W"), "InProgress 1/9");
    EXPECT_EQ(Play("W"), "InProgress 2/4");
    EXPECT_EQ(Play("G"), "Failed 2/4 60s");
    EXPECT_FALSE(before.ShouldAnimate()) << "giving up isn't shown";
    rules.sprints.StartSprint();
    service.isThere = false;
    EXPECT_EQ(Play("W"), "Failed 0/10 60s") << "a level won offline doesn't count";
    Play("W");
    EXPECT_TRUE(before.ShouldAnimate()) << "the player doesn't know yet";
}

TEST_F(LavaTest, WithoutUsableSettingsNobodyDropsOut) {
    for (
        const char* const settings :
        {"", R"(, "customSettings": {"_type_": "FloorIsLavaCustomSettings"})",
         R"(, "customSettings": {"_type_": "FloorIsLavaCustomSettings", "fsr": {"f": 9, "t": 8}})"}) {
        Begin(settings);
        rules.sprints.StartSprint();
        told.Text();
        EXPECT_EQ(Play("WW"), "InProgress 2/10");
        const std::string errors = told.Text();
        EXPECT_TRUE(errors.contains("No drop rate setup configured for FloorIsLava")) << errors;
        EXPECT_EQ(errors.find("clientError"), errors.rfind("clientError")) << errors;
        rules.activator.Deactivate();
    }
}

TEST_F(LavaTest, MissingListFallsBackToTheRate) {
    Begin(std::string(halves) + R"(, "usePrecalculatedAlgorithm": true)");
    rules.sprints.StartSprint();
    told.Text();
    EXPECT_EQ(Play("W"), "InProgress 1/9");
    EXPECT_TRUE(
        told.Text().contains("failed to get remainingPlayers. Progress: 0. "
                             "ProgressionState: InProgress. CurrentAttempt: 1. "
                             "NumberOfPlayersInCurrentRun: 10. Error: The numbers of remaining"));
}

TEST_F(LavaTest, ReportsEachStepToAnalytics) {
    Begin();
    rules.sprints.StartSprint();
    Play("WWW");
    prize.Pay();
    const auto line = [](const char* name, const char* values) {
        return Format("floorIsLava{0} FeatureInstanceID=battle-royale-1 {1}\n", name, values);
    };
    EXPECT_EQ(told.Text(),
              line("Progress", "CurrentProgress=0 PlayersAlive=10 AttemptNumber=1") +
                  line("Progress", "CurrentProgress=1 PlayersAlive=9 AttemptNumber=1") +
                  line("Progress", "CurrentProgress=2 PlayersAlive=4 AttemptNumber=1") +
                  line("Progress", "CurrentProgress=3 PlayersAlive=2 AttemptNumber=1") +
                  line("RewardClaimed",
                       "CurrentProgress=3 PlayersAlive=2 AttemptNumber=1 RewardAmount=500"));
}

TEST_F(LavaTest, AvatarsStayTheSameDuringASprint) {
    Begin();
    rules.sprints.StartSprint();
    const std::string all = Text(avatars.GetCurrentSprintAvatars(0));
    EXPECT_EQ(all.size(), 11) << all;
    EXPECT_TRUE(all.starts_with("me"));
    EXPECT_EQ(Text(avatars.GetCurrentSprintAvatars(5)), all.substr(0, 7));
    Play("W");
    EXPECT_EQ(Text(avatars.GetCurrentSprintAvatars(0)), all.substr(0, 10));
    EXPECT_EQ(Text(before.GetSnapshot().PreviousAvatars), all);
    EXPECT_EQ(before.GetSnapshot().PreviousNumberOfPlayers, 10);
    rules.sprints.StartSprint();
    EXPECT_FALSE(before.ShouldAnimate()) << "otherwise the field would run backwards";
    EXPECT_NE(Text(avatars.GetCurrentSprintAvatars(0)), all);
    EXPECT_EQ(avatars.GenerateRandomAvatars(3).size(), 3);
}

TEST_F(LavaTest, PrizeIsPaidOnceEvenAfterTheRunHasEnded) {
    Begin();
    rules.sprints.StartSprint();
    EXPECT_FALSE(prize.Pay());
    Play("WWW");
    EXPECT_TRUE(prize.Pay());
    EXPECT_FALSE(prize.Pay());
    EXPECT_EQ(TakeLog(), "display battle-royale:500Coin2Rocket");
    rules.activator.Deactivate();
    EXPECT_EQ(LogOf(prize.PresentUnclaimed()), "");

    Begin();
    rules.sprints.StartSprint();
    Play("WWW");
    rules.activator.Deactivate();
    EXPECT_EQ(LogOf(prize.PresentUnclaimed()), "display battle-royale:500Coin2Rocket late");
    EXPECT_EQ(LogOf(prize.PresentUnclaimed()), "");
}

TEST_F(LavaTest, ShowsTheScreensInTheRightOrder) {
    Begin();
    FloorIsLavaFeatureOutcome outcome(flows, prize, before);
    views.begins = false;
    EXPECT_EQ(LogOf(flows.RunMainFlow()), "intro");
    EXPECT_EQ(LogOf(flows.RunEndFlow()), "");
    views.begins = true;
    EXPECT_EQ(LogOf(flows.RunMainFlow()), "intro lobby field");
    EXPECT_EQ(LogOf(flows.RunMainFlow()), "field");
    EXPECT_FALSE(outcome.ShouldShowFeatureOutcome());
    Play("L");
    EXPECT_EQ(LogOf(flows.RunMainFlow()), "intro lobby");
    service.isThere = false;
    Play("W");
    EXPECT_TRUE(outcome.ShouldShowFeatureOutcome());
    EXPECT_EQ(LogOf(outcome.ShowFeatureOutcome()), "Connection Error");
    EXPECT_FALSE(outcome.ShouldShowFeatureOutcome());
    service.isThere = true;
    views.begins = false;
    rules.sprints.StartSprint();
    Play("L");
    EXPECT_EQ(LogOf(flows.RunMainFlow()), "intro");
    EXPECT_FALSE(outcome.ShouldShowFeatureOutcome()) << "the player saw it by pressing the button";
    rules.sprints.StartSprint();
    Play("L");
    EXPECT_EQ(LogOf(outcome.ShowFeatureOutcome()), "field intro");
    EXPECT_FALSE(outcome.ShouldShowFeatureOutcome());
    rules.sprints.StartSprint();
    Play("WWW");
    EXPECT_EQ(LogOf(flows.RunEndFlow()), "field prize");
    EXPECT_EQ(LogOf(flows.RunMainFlow()), "prize");
    service.isThere = false;
    EXPECT_EQ(LogOf(flows.RunMainFlow()) + LogOf(flows.RunEndFlow()),
              "Connection ErrorConnection Error");
}

TEST_F(LavaTest, MessageCutShortByARestartIsNotFollowedByTheFall) {
    Begin();
    FloorIsLavaFeatureOutcome outcome(flows, prize, before);
    rules.sprints.StartSprint();
    service.isThere = dialogs.isAnswered = false;
    Play("W");
    Fiber level(outcome.ShowFeatureOutcome(), FiberBucket::Manual);
    EXPECT_TRUE(level.Step());
    EXPECT_EQ(TakeLog(), "Connection Error");
    level.Terminate();
    EXPECT_FALSE(outcome.ShouldShowFeatureOutcome());
}
