#include "boot/configuration/IConfigGetter.h"
#include "engine/canvas/text.h"
#include "foundation/flows/flow_stack.h"
#include "foundation/flows/full_screen_instant_transition.h"
#include "foundation/flows/full_screen_manager.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelFlowStarter.h"
#include "minigame_screens.h"
#include "minigames/frame/IMinigameAnalytics.h"
#include "minigames/frame/IMinigameFlowEvents.h"
#include "minigames/frame/IMinigamesClientUIProvider.h"
#include "minigames/frame/IMinigamesModel.h"
#include "minigames/frame/MinigameAssets.h"
#include "minigames/frame/MinigameLevelFlow.h"
#include "minigames/frame/MinigamePreloader.h"
#include "minigames/frame/MinigamesFrontendFlows.h"
#include "minigames/frame/MinigamesRegistry.h"
#include "minigames/frame/small_minigame.h"
#include "minigames/frame/view/EffectController.h"
#include "minigames/frame/view/IMinigamesCamera.h"
#include "minigames/frame/view/MinigameFlowRunner.h"
#include "minigames/frame/view/MinigameSelectView.h"
#include "minigames/frame/view/MinigameStartButton.h"
#include "minigames/frame/view/MinigameViews.h"
#include "minigames/frame/view/MinigamesLevelRequirements.h"
#include "minigames/frame/view/MinigamesVisit.h"
#include "persistence/store/opened_store.h"
#include "story/locations/ISceneLoader.h"
#include "story/tasks/flow/TaskActionRunner.h"

namespace {
// A view of each kind, and fakes of everything around the minigames.
struct MinigamesFrontendTest : MinigameScreensTest,
                               IMinigamesCamera,
                               IMinigamesModel,
                               IMinigameAnalytics,
                               IMinigamesClientUIProvider,
                               IMainProgressionModel,
                               ILevelFlowStarter,
                               IConfigGetter<MinigamesLevelRequirementConfig> {
    MinigamesFrontendTest() {
        files["MinigamesFrontend/MinigameSelectView"] =
            "{ place: {}, Canvas: {}, MinigameSelectView: { button: \"Game\", buttonsLayoutGroup: "
            "\"Games\" }, children: { Games: {} } }";
        files["Game"] =
            "{ MinigameButton: { icon: \"Icon\", label: \"Name\" }, children: { Icon: { Image: {} "
            "}, Name: { Text: {} } } }";
        files["Levels"] =
            "{ place: {}, Canvas: {}, NextLevelSelectView: { levelLabel: \"Level\", "
            "offer: [\"Level\", \"Start\"], farewell: [\"All\"] }, children: { Level: { Text: "
            "{} }, All: {}, Start: {} } }";
        files["MinigamesLevelRequirements/MinigamesLevelRequirementView"] =
            "{ place: {}, Canvas: {}, MinigamesLevelRequirementView: { reasonLabel: \"Why\", "
            "iconImage: \"Icon\" }, children: { Why: { Text: {} }, Icon: { Image: {} } } }";
        for (SmallMinigame* const game : {&first, &second}) {
            game->createView = [] { return &CreateView<ILevelSelectView>("Levels"); };
            registry.RegisterMinigame(*game);
        }
    }

    void SetEnabled(bool enabled) override { cameraIsOn = enabled; }
    void Set(const IMinigameCameraPlacement&) override {}
    Camera& VellumCamera() const override { throw std::logic_error("unused"); }
    void SetProgress(const IMinigame&, int value) override { progress = value; }
    int GetProgress(const IMinigame*) const override { return progress; }
    void LevelStarted(const std::string&, int) override { AddToLog("started"); }
    void LevelCompleted(const std::string&, int) override { AddToLog("completed"); }
    void LevelAbandoned(const std::string&, int) override { AddToLog("abandoned"); }
    void LevelRetry(const std::string&, int) override {}
    void LevelFailed(const std::string&, int) override {}
    void LevelSkipped(const std::string&, int) override {}
    void SendFunnelEvent(const std::string&, int, const std::string&) override {}
    ILevelCompleteView& CreateLevelCompleteView() override { throw std::logic_error("unused"); }
    Routine ShowTransition() override {
        isCovered = true;
        co_return;
    }
    Routine RemoveAllTransition() override {
        isCovered = false;
        co_return;
    }
    int GetProgress() const override { return mainProgress; }
    void StartNextLevel() override { AddToLog("level"); }
    std::shared_ptr<const MinigamesLevelRequirementConfig> Get() const override { return demands; }

    void Frames(int count = 20) {
        for (; count > 0; --count) {
            Frame();
            // Nothing is drawn between two views, so there must be a view or a curtain.
            if (!isCovered) {
                EXPECT_TRUE(flows.TraverseStack().empty() || stack.Count() > 0);
            }
        }
    }
    void Call(const std::string& action) {
        ASSERT_TRUE(stack.TopView()) << action;
        EXPECT_EQ(stack.TopView()->Root().Call(action), 1) << action;
        Frames();
    }
    void PressGame(const char* id) {
        stack.TopView()->Root().FindNodes(id).at(0)->Call("OnClick");
        Frames();
    }
    std::string Top() { return stack.TopView() ? stack.TopView()->Root().name : "none"; }

    MinigamesRegistry registry;
    SmallMinigame first{"First"}, second{"Second"};
    MinigamePreloader preloader;
    MinigamesFrontendAssetModel assetModel;
    TaskActionRunner tasks;
    std::shared_ptr<MinigamesLevelRequirementConfig> demands =
        std::make_shared<MinigamesLevelRequirementConfig>();
    MinigamesLevelRequirementSystem requirements{*this, *this, stack, tasks, *this};
    const MinigamesFrontend::Services services{
        stack, *this,     registry,  *this, *this, requirements.minigamesLevelRequirementHandler,
        *this, preloader, assetModel};
    MinigamesFrontendFlowsFactory factory{services};
    FlowStack flows;
    bool cameraIsOn = false, isCovered = true;
    int progress = 0, mainProgress = 0;
};
}  // namespace

TEST_F(MinigamesFrontendTest, LeadsThroughTheGamesAndTheirLevelsAndBack) {
    second.isAway = true;
    flows.Push(factory.CreateMainFlow());
    Frames();
    EXPECT_TRUE(stack.TopView()->Root().FindNodes("Second").empty()) << "its files are missing";
    EXPECT_TRUE(cameraIsOn);
    TakeLog();
    PressGame("First");
    Call("StartClicked");
    EXPECT_EQ(TakeLog(), "started play0 completed");
    EXPECT_EQ(progress, 1);
    first.wins = false;
    Call("StartClicked");
    EXPECT_EQ(TakeLog(), "started play1 abandoned");
    EXPECT_EQ(progress, 1);
    Call("DismissClicked");
    Call("DismissClicked");
    EXPECT_EQ(Top(), "none");
    EXPECT_FALSE(cameraIsOn);
    EXPECT_TRUE(isCovered) << "the next flow uncovers the screen";
    EXPECT_TRUE(flows.TraverseStack().empty());
}

TEST_F(MinigamesFrontendTest, OnlyWinningTheNextLevelRaisesTheProgress) {
    const struct {
        int progress, level, after;
    } cases[] = {{2, 2, 3}, {3, 1, 3}, {0, 2, 0}};
    for (const auto& one : cases) {
        progress = one.progress;
        int paid = 0;
        PlayLevelData data;
        data.LevelIndex = one.level;
        data.Won = [&] { ++paid; };
        flows.Push(factory.CreatePlayLevelFlow(first, data));
        Frames(5);
        EXPECT_EQ(progress, one.after);
        EXPECT_EQ(paid, 1);
    }
}

// The win is saved together with its reward, even if the player closes the game right after it.
TEST_F(MinigamesFrontendTest, AWinReachesTheDiskAtOnce) {
    OpenedStore store;
    KorvanePlayerPrefs::SetInt("Paid", 0);
    KorvanePlayerPrefs::OnFrameEnd();  // so that the next automatic save is some seconds away
    Workers::Finish();
    PlayLevelData data;
    data.Won = [] { KorvanePlayerPrefs::SetInt("Paid", 1); };
    flows.Push(factory.CreatePlayLevelFlow(first, data));
    Frames(5);
    KorvanePlayerPrefs::OnFrameEnd();
    Workers::Finish();
    store.Reopen();
    EXPECT_EQ(KorvanePlayerPrefs::GetInt("Paid"), 1);
}

TEST_F(MinigamesFrontendTest, AfterTheLastLevelThereIsNothingToStart) {
    progress = 3;
    flows.Push(factory.CreateLevelSelectAndPlayFlow(first, {}));
    Frames();
    TakeLog();
    EXPECT_FALSE(stack.TopView()->Root().FindNode("Start")->Active());
    EXPECT_TRUE(stack.TopView()->Root().FindNode("All")->Active());
    Call("StartClicked");
    EXPECT_EQ(TakeLog(), "");
    Call("DismissClicked");
    EXPECT_TRUE(flows.TraverseStack().empty());
}

TEST_F(MinigamesFrontendTest, LevelCanRequireMainProgress) {
    demands->MinigameRequirements = {{"First", {{1, 5}, {1, 2}}}};
    flows.Push(factory.CreateLevelSelectAndPlayFlow(first, {}));
    Frames();
    TakeLog();
    mainProgress = 3;
    Call("StartClicked");
    EXPECT_EQ(stack.TopView()->Root().FindNode("Why")->Find<Text>()->Get(),
              "Reach level 5 to unlock more 3D levels");
    Call("InvokeCloseClicked");
    mainProgress = 4;
    Call("StartClicked");
    EXPECT_EQ(TakeLog(), "started play0 completed");

    progress = mainProgress = 0;
    Call("DismissClicked");
    flows.Push(factory.CreateLevelSelectAndPlayFlow(first, {}));
    Frames();
    Call("StartClicked");
    Call("InvokePlayClicked");
    EXPECT_TRUE(flows.TraverseStack().empty());
    EXPECT_EQ(TakeLog(), "");
    tasks.RunNextActionIfAvailable();
    Frames();
    EXPECT_EQ(TakeLog(), "level");
}

// ---------------------------------------------------------------- during a level
namespace {
struct EndlessAttempt : IMinigameAttempt {
    AttemptState GetState() const override { return AttemptState::Playing; }
    void ForceResult(AttemptState) override {}
};

struct PlainGameView : IMinigameGameView {
    void Initialize(IMinigameAttempt&, const PlayLevelData&) override {}
};
}  // namespace

TEST_F(MinigamesFrontendTest, FailedRetryEndsTheMinigame) {
    RegisterComponent<PlainGameView>("PlainGameView");
    files["First/FirstGameView"] = "{ place: {}, Canvas: {}, PlainGameView: {} }";
    ResourcesMinigameAssetLoader loader;
    MinigameAssets assets("First", loader);
    EffectController effects;
    MinigameInPlay inPlay;
    const MinigameServices all{registry, stack, *this, *this, effects, *this, loader, inPlay};
    int tries = 0;
    const auto create =
        [&](EnumeratorResult<std::shared_ptr<IMinigameAttempt>> attempt) -> Routine {
        if (++tries == 1) attempt.value = std::make_shared<EndlessAttempt>();
        co_return;
    };
    flows.Push(std::make_shared<MinigameLevelFlow>(all,
                                                   MinigameLevelSource{assets, "First", create},
                                                   PlayLevelData(), EnumeratorResult<bool>()));
    Frames();
    EXPECT_FALSE(isCovered);
    Call("RetryClicked");
    EXPECT_EQ(tries, 2);
    EXPECT_TRUE(isCovered);
    EXPECT_TRUE(flows.TraverseStack().empty());
}

// ---------------------------------------------------------------- behind a minigame
namespace {
struct TestPlace : ISceneLoader, ISceneLoaderCache {
    Node* VellumScene() const override { return scene; }
    Routine Load(ISceneLoaderEvents&) override { co_return; }
    Routine Unload() override { co_return; }
    float Progress() const override { return 1; }
    ISceneLoader& CreateOrGetLoader(const std::string&) override { return *this; }
    ISceneLoader* TryGetLoader(const std::string&) const override { return nullptr; }
    const std::string* TryGetSceneGuidFromVellumScene(const Node&) const override {
        return nullptr;
    }
    std::vector<ISceneLoader*> SceneLoaders() const override {
        return {const_cast<TestPlace*>(this)};
    }
    Node* scene = nullptr;
};
}  // namespace

TEST_F(MinigamesFrontendTest, HiddenViewsAndScenesAreRestored) {
    TestPlace place;
    place.scene = &tree.AddScene("Place");
    Node &room = place.scene->AddChild("Room"), &cellar = place.scene->AddChild("Cellar");
    cellar.SetActive(false);
    TestView &below = Show("", "Below"), &unseen = Show("", "Unseen");
    const auto cameraOf = [&](IView& view) {
        return stack.FindLayer(view)->GetCamera()->VellumCamera();
    };
    cameraOf(unseen)->SetEnabled(false);
    ViewStackHider views(stack);
    LocationSceneHider places(place);
    TestView& question = Show("", "Question");
    views.HideAll();
    places.HideAll();
    EXPECT_FALSE(cameraOf(below)->Enabled());
    EXPECT_TRUE(cameraOf(question)->Enabled()) << "the player has to answer it";
    EXPECT_FALSE(room.Active());
    views.Restore();
    places.Restore();
    EXPECT_TRUE(cameraOf(below)->Enabled());
    EXPECT_FALSE(cameraOf(unseen)->Enabled());
    EXPECT_TRUE(room.Active());
    EXPECT_FALSE(cellar.Active());
}

TEST_F(MinigamesFrontendTest, ThereIsOneVisitAtATimeAndItHasTheScreen) {
    struct Waits : IFlow {
        Routine Run() override {
            while (!ends) co_yield NextStep;
        }
        bool ends = false;
    };
    FullScreenInstantTransition instantly;
    FullScreenManager screen(instantly);
    const MinigamesVisitServices visits{flows, screen, *this};
    const auto inside = std::make_shared<Waits>();
    EXPECT_TRUE(MinigamesVisit::Begin(visits, inside));
    EXPECT_FALSE(MinigamesVisit::Begin(visits, std::make_shared<Waits>()));
    Frames();
    EXPECT_TRUE(screen.Top());
    inside->ends = true;
    Frames();
    EXPECT_FALSE(screen.Top());
    EXPECT_TRUE(flows.TraverseStack().empty());
}

TEST_F(MinigamesFrontendTest, StartButtonReturnsOnceTheArtIsLoaded) {
    struct : ILumoraMinigamesFlowsFactory {
        std::shared_ptr<IFlow> CreateMainFlow() override { return {}; }
        std::shared_ptr<IFlow> CreateLevelSelectAndPlayFlow(
            IMinigame&, EnumeratorResult<LevelSelectAndPlayResult>) override {
            return {};
        }
        std::shared_ptr<IFlow> CreateGameSelectFlow(EnumeratorResult<GameSelectResult>) override {
            return {};
        }
        std::shared_ptr<IFlow> CreatePlayLevelFlow(IMinigame&, PlayLevelData) override {
            return {};
        }
        std::shared_ptr<IFlow> CreateLevelSelectFlow(IMinigame&,
                                                     EnumeratorResult<LevelSelectResult>) override {
            return {};
        }
    } nowhere;
    FullScreenInstantTransition instantly;
    FullScreenManager screen(instantly);
    const MinigamesVisitServices visits{flows, screen, *this};
    const MinigameStartButtonController controller(registry, preloader, nowhere, visits);
    first.isAway = second.isAway = true;
    files["Button"] = "{ MinigameStartButton: {} }";
    const Node& button = *templates.Copy("Button", tree.AddScene("Main"));
    Frames();
    EXPECT_FALSE(button.ActiveSelf());
    first.isAway = false;
    const Fiber change(screen.ChangeToSameScreen());
    Frames();
    EXPECT_TRUE(button.ActiveSelf());
}
