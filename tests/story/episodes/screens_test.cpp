#include "analytics/events/RecordingAnalytics.h"
#include "boot/loading/LoadingPerformanceAnalytics.h"
#include "boot/loading/LoadingTexts.h"
#include "cloud/content/IContentManifestTransition.h"
#include "engine/canvas/text.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/ICharacterCustomizablesFinder.h"
#include "story/customization/choosing/IChooseCustomizationCameraAnimator.h"
#include "story/customization/choosing/IChooseCustomizationFlowFactory.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/cutscenes/stage.h"
#include "story/episodes/EpisodeFlowCutsceneCacher.h"
#include "story/episodes/EpisodesSwitchView.h"
#include "story/episodes/LumoraSceneActiveProvider.h"
#include "story/episodes/PlaceFlows.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/flow/TaskScreens.h"
#include "story/transitions/TransitionController.h"

void RegisterEpisodeFlowClasses();

namespace {
struct EpisodeScreensTest : TaskScreensTest {
    static void SetUpTestSuite() {
        TaskScreensTest::SetUpTestSuite();
        static const bool registered = [] {
            RegisterEpisodeFlowClasses();
            RegisterComponent<GenericLoadingTextWidget>("GenericLoadingText");
            RegisterData<LoadingProgressTextDatabase>(LoadingProgressTextDatabase::path);
            return true;
        }();
        ASSERT_TRUE(registered);
    }
    EpisodeScreensTest() : TaskScreensTest({{"A", "floor"}, {"B", "easel"}}) {
        files["Transitions/PatternSwipeTransitionView"] =
            files["Transitions/QuickBlackScreenTransitionView"] =
                "{ place: {}, Canvas: {}, TransitionView: {} }";
    }
    template <class T> T* Top() {
        return stack.TopView() ? stack.TopView()->Root().Find<T>() : nullptr;
    }
    TransitionController transitions{stack};
};

// ---------------------------------------------------------------- switching
struct SwitchScreenTest : EpisodeScreensTest, IEpisodeSwitcher, IAutoCutsceneRunner {
    SwitchScreenTest() {
        files["Episodes/EpisodesSwitchView"] =
            "{ place: {}, Canvas: {}, EpisodesSwitchView: { loadingProgressBar: \".\" }, "
            "WidgetProgressBar: {}, Text: {}, "
            "GenericLoadingText: { updateFrequencyMin: 0, updateFrequencyMax: 0 } }";
        files[LoadingProgressTextDatabase::path] =
            "{ loadingProgressTextPool: [\"Waking the cat...\"] }";
    }

    Routine Boot(DownloadTracker, SwitcherTracker) override { co_return; }
    Routine SwitchEpisode(std::string id, IEpisodeSwitcherHandler* handler, DownloadTracker,
                          SwitcherTracker) override {
        co_yield handler->PreSwitch(id);
        AddToLog("loads");
        co_yield transitions.ShowTransitionView(TransitionViewType::Pattern, "", "", Animate::No);
        for (int i = 0; i < 5; ++i) co_yield NextStep;
        co_yield handler->PostSwitch();
    }
    bool WillRun() const override { return sceneFollows; }
    Routine Run() override { co_return; }
    void MarkDirty() override {}

    bool sceneFollows = false;
    RecordingAnalytics analytics{AddLoadingEvents};
    LoadingPerformanceAnalytics loading{analytics};
    IPlayCutsceneEvents scenes;
    const SwitchEpisodeServices services{
        *this, stack, framework.viewPresentation, loading, *this, scenes, transitions};
    SwitchEpisodeFlowFactory flows{services};
    Fiber fiber;
};
}  // namespace

TEST_F(SwitchScreenTest, CoversTheScreenUntilThePlaceIsLoaded) {
    fiber.Start(::Run(flows.CreateFlow("B")));
    FramesUntil("loads");
    Frames(2);
    ASSERT_TRUE(Top<EpisodesSwitchView>()) << "no curtain comes in front";
    EXPECT_EQ(Top<Text>()->Get(), "Waking the cat...");
    EXPECT_TRUE(loading.IsLoadingScreenShown());
    FramesUntil([this] { return fiber.IsTerminated(); });
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_FALSE(loading.IsLoadingScreenShown());
}

TEST_F(SwitchScreenTest, HandsOverToTheSceneThatFollows) {
    const SceneStage stage;
    sceneFollows = true;
    fiber.Start(::Run(flows.CreateFlow("B")));
    FramesUntil([this] { return transitions.HasActiveTransitionView() && stack.Count() == 1; });
    Frames(5);
    EXPECT_TRUE(transitions.HasActiveTransitionView());
    scenes.CutsceneStarted.Raise({stage.Scene("")});
    FramesUntil([this] { return fiber.IsTerminated(); });
    EXPECT_EQ(stack.Count(), 0) << "the scene doesn't open the curtain itself";
}

TEST_F(SwitchScreenTest, IsRemovedIfTheSwitchIsCancelled) {
    fiber.Start(::Run(flows.CreateFlow("B")));
    FramesUntil("loads");
    fiber.Terminate();
    Frames(1);
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_FALSE(loading.IsLoadingScreenShown());
}

// ---------------------------------------------------------------- places
namespace {
Routine SayInPlace(std::string word) {
    AddToLog(word);
    co_return;
}

struct PlaceScreensTest : EpisodeScreensTest,
                          IBackgroundCutsceneController,
                          IHomeEpisodeFlowController,
                          ILumoraSceneActiveProvider,
                          IChooseCustomizationCameraAnimatorFactory,
                          IChooseCustomizationFlowFactory,
                          ICharacterCustomizablesFinder {
    PlaceScreensTest() {
        files["EpisodeFlows/InteriorView"] = "{ place: {}, Canvas: {}, InteriorView: {} }";
        TakeLog();
    }
    struct Camera : IChooseCustomizationCameraAnimator, IShiftCameraAnimator {
        bool isAway = true;
        void Release() override {
            if (std::exchange(isAway, false)) AddToLog("back");
        }
        Routine AnimatedRelease() override { co_return; }
        Routine ReturnToStartingPosition() override { co_return; }
        bool IsAnimating() const override { return false; }
    };
    struct Choice : IFlow {
        explicit Choice(ChooseCustomizationFlowParameters p) : parameters(std::move(p)) {}
        Routine Run() override {
            co_yield parameters.EntryFlow;
            AddToLog("chooses");
            co_yield parameters.ExitFlow;
        }
        const ChooseCustomizationFlowParameters parameters;
    };

    Routine Stop() override { return SayInPlace("quiet"); }
    Routine StartCutsceneFromId(std::string id) override { return SayInPlace(id); }
    Routine RunHomeFlow() override { return SayInPlace("home"); }
    bool IsLumoraSceneActive() const override { return isAtFront; }
    std::shared_ptr<IChooseCustomizationCameraAnimator> Create(SnapToFirst snap) override {
        AddToLog(snap == SnapToFirst::Yes ? "snap" : "camera");
        return std::make_shared<Camera>();
    }
    std::unique_ptr<IShiftCameraAnimator> CreateShiftAnimator(ShiftCameraAnimatorMode) override {
        AddToLog("shift");
        return std::make_unique<Camera>();
    }
    std::shared_ptr<IFlow> CreateFlow(SharedCustomizable,
                                      ChooseCustomizationFlowParameters parameters) override {
        return std::make_shared<Choice>(std::move(parameters));
    }
    std::vector<SharedCustomizable> FindCustomizablesWithSameTypeAsCustomizable(
        const ICustomizable&) const override {
        return choices;
    }
    std::vector<SharedCustomizable> FindCustomizablesWithType(CustomizableType) const override {
        return choices;
    }
    bool IsAnyVisibleWithType(CustomizableType) const override { return !choices.empty(); }

    template <class Factory, class Data> void Begin(const Data* data) {
        fiber.Start(::Run(Factory(services).Create(data)));
    }
    std::string End() {
        FramesUntil([this] { return fiber.IsTerminated(); });
        return TakeLog();
    }

    bool isAtFront = false;
    std::vector<SharedCustomizable> choices;
    const PlaceFlowServices services{*this, *this, *this, stack, transitions, *this, *this, *this};
    Fiber fiber;
};
}  // namespace

TEST_F(PlaceScreensTest, HomeMovesToTheFrontOfTheShop) {
    HomeFlowData home;
    home.defaultCutscene.guid = "A/home";
    home.lumoraCutscene.guid = "A/quay";
    Begin<HomeFlowFactory>(&home);
    EXPECT_EQ(End(), "A/home");
    isAtFront = true;
    Begin<HomeFlowFactory>(&home);
    EXPECT_EQ(End(), "A/quay");
    Begin<HomeFlowFactory, HomeFlowData>(nullptr);
    EXPECT_EQ(End(), "quiet");
}

TEST_F(PlaceScreensTest, TheInteriorHasAWayBackHome) {
    InteriorFlowData interior;
    interior.cutscene.guid = "A/interior";
    Begin<InteriorFlowFactory>(&interior);
    FramesUntil([this] { return Top<InteriorView>(); });
    Frames(3);
    EXPECT_EQ(TakeLog(), "A/interior camera shift")
        << "the camera moves things out from under the buttons";
    Top<InteriorView>()->BackClicked.Raise();
    EXPECT_EQ(End(), "back back home");
    EXPECT_EQ(stack.Count(), 0);

    Begin<InteriorFlowFactory>(&interior);
    FramesUntil([this] { return Top<InteriorView>(); });
    TakeLog();
    fiber.Terminate();
    Frames(3);
    EXPECT_EQ(TakeLog(), "back back");
    EXPECT_EQ(stack.Count(), 0) << "even if the flow is ended from outside";
}

TEST_F(PlaceScreensTest, HairAndClothesAreChosenBetweenTwoBlackScreens) {
    SalonFlowData salon;
    salon.cutscene.guid = "A/salon";
    Begin<SalonFlowFactory>(&salon);
    EXPECT_EQ(End(), "A/salon home") << "without anything to choose";

    choices = {TestCustomizable::Make("hair", {})};
    Begin<SalonFlowFactory>(&salon);
    EXPECT_EQ(End(), "A/salon shift chooses back home");
    Begin<WardrobeFlowFactory, WardrobeFlowData>(nullptr);
    EXPECT_EQ(End(), "snap shift chooses back back home") << "without a scene, home goes on";
    EXPECT_EQ(stack.Count(), 0);

    Begin<SalonFlowFactory>(&salon);
    FramesUntil([this] { return transitions.HasActiveTransitionView(); });
    fiber.Terminate();
    Frames(3);
    EXPECT_EQ(stack.Count(), 0) << "no black screen stays";
}

// ---------------------------------------------------------------- scenes that are kept ready
TEST_F(PlaceScreensTest, ScenesOfTheCurrentEpisodeArePreloaded) {
    struct SlowScenes : ICutsceneLoader {
        Routine LoadCutsceneAsset(std::string id,
                                  EnumeratorResult<CutsceneAssetResult> result) override {
            co_yield NextStep;
            AddToLog(id);
            if (id != "gone") result.value.scene = std::make_shared<CutsceneAsset>(id);
        }
    } scenes;
    const auto give = [this](const char* episode, const char* home, const char* quay) {
        auto data = std::make_unique<HomeFlowData>();
        data->defaultCutscene.guid = home;
        data->lumoraCutscene.guid = quay;
        const_cast<Episode*>(model.GetEpisodeFromId(episode))
            ->flows.flows.push_back(std::move(data));
    };
    give("A", "one", "one");
    give("B", "gone", "two");
    IContentManifestTransition newContent;
    EpisodeFlowCutsceneCacher cacher(model, newContent);
    cacher.AddedToRegistry(scenes);
    EXPECT_FALSE(cacher.TryGetCachedCutscene("one"));
    Play("A");
    Frames(5);
    EXPECT_EQ(TakeLog(), "one");
    EXPECT_TRUE(cacher.TryGetCachedCutscene("one"));
    Play("A");
    Play("B");
    Frames(5);
    EXPECT_EQ(TakeLog(), "gone two");
    EXPECT_FALSE(cacher.TryGetCachedCutscene("one"));
    const auto old = cacher.TryGetCachedCutscene("two");
    EXPECT_TRUE(old);
    Fiber(newContent.NewManifestLoaded.InvokeAll(), FiberBucket::Manual).StepUntilTerminated();
    EXPECT_FALSE(cacher.TryGetCachedCutscene("two")) << "it may have changed";
    Frames(5);
    EXPECT_EQ(TakeLog(), "gone two");
    EXPECT_NE(cacher.TryGetCachedCutscene("two"), old);
}
