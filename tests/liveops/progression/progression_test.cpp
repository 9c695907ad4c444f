// A feature that opens at a level, from its announcement to its end.
#include "cloud/assets/packed_assets.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "foundation/flows/flow_stack.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionBasicEvents.h"
#include "level/session/LevelPlayingContext.h"
#include "liveops/entrypoints/FeatureSideButtonAnimations.h"
#include "liveops/entrypoints/FeatureSideButtonsPriority.h"
#include "liveops/entrypoints/FeatureTimer.h"
#include "liveops/features/FeatureActivators.h"
#include "liveops/features/FeatureLocks.h"
#include "liveops/features/live_features.h"
#include "liveops/placements/PlacementRunnableRegistry.h"
#include "liveops/placements/no_views.h"
#include "liveops/progression/IProgressionFeatureClient.h"
#include "liveops/progression/ProgressionFeatureActivator.h"
#include "liveops/progression/ProgressionFeatureAssetsDownloader.h"
#include "liveops/progression/ProgressionFeatureButton.h"
#include "liveops/progression/ProgressionFeatureFactory.h"
#include "liveops/progression/ProgressionFeatureInfoButton.h"
#include "liveops/progression/ProgressionFeatureViews.h"
#include "liveops/progression/ProgressionFeaturesModel.h"
#include "liveops/progression/ProgressionFeaturesRegistry.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterProgressionFeatureClasses();

namespace {
using enum AutoShowViewBehaviour;

template <class T> struct Given : IConfigGetter<T> {
    explicit Given(T values = {}) : values(std::move(values)) {}
    std::shared_ptr<const T> Get() const override { return std::make_shared<T>(values); }
    T values;
};

struct FairHandler : FeatureTypeHandler<> {
    std::string_view FeatureType() const override { return "fair"; }
    int MetaDataVersion() const override { return 1; }
};

struct FairAssets : IProgressionFeatureAssets {
    bool AreAssetsAvailable() const override { return available; }
    bool ArePrerequisitesResolved() const override { return !isRunBeingFetched; }
    ProgressionFeatureIntroView& CreateIntroView() override {
        return CreateView<ProgressionFeatureIntroView>("Intro");
    }
    ProgressionFeatureInfoView& CreateInfoView() override {
        return CreateView<ProgressionFeatureInfoView>("Info");
    }
    ProgressionFeatureButton& CreateFeatureButton(Node& parent) override {
        return Assets::Create<ProgressionFeatureButton>("Button", parent);
    }
    std::string GetFeatureButtonPath() const override { return theme; }
    bool available = true, isRunBeingFetched = false;
    std::string theme = "Summer";
};

Routine SayAll(std::string word) {
    AddToLog(word);
    co_return;
}

struct FairClient : IProgressionFeatureClient {
    void OnFeatureActivated() override { AddToLog("begins"); }
    bool ShouldDeactivateFeatureEarly() override { return isComplete; }
    Routine FeatureButtonFlow() override { return SayAll("screen"); }
    Routine FeatureMainPlacementFlow() override { return SayAll("pop-up"); }
    Routine FeatureDeactivatedFromPlacementFlow() override {
        whileItEnds();
        return SayAll("ends");
    }
    bool CanDeactivateFromPlacementFlow() override { return canEnd; }
    void OnLevelLost(const LevelPlayingContext&) override { AddToLog("lost"); }
    void OnLevelWon(const LevelPlayingContext&) override { AddToLog("won"); }
    bool isComplete = false, canEnd = true;
    std::function<void()> whileItEnds = [] {};
};

struct ProgressionTest : LiveFeatures, CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (!std::exchange(registered, true)) RegisterProgressionFeatureClasses();
    }

    ProgressionTest()
        : LiveFeatures([](SettingsSections& sections) {
              sections.Add<ProgressionFeaturesPersistableState>("pgfps", Table::Private);
          }) {
        files["Intro"] = "{ place: {}, Canvas: {}, ProgressionFeatureIntroView: {} }";
        files["Info"] = "{ place: {}, Canvas: {}, ProgressionFeatureInfoView: {} }";
        files["Button"] = R"({
            ProgressionFeatureButton: { previewStateRoot: "Lock", previewUnlockText: "Lock", normalStateRoot: "Time", lock: "Player" },
            children: { Lock: { Text: {} }, Time: {}, Player: { ClipPlayer: { clips: { Open: { tracks: [
                { node: "Lock", value: "scale", curve: { keys: [{}, { time: 0.2, value: 1 }] } } ] } } } } } })";
        progress.SetProgress(18);
    }

    ProgressionFeatureConfigEntry& Entry() { return config.values.Features.front(); }
    IProgressionFeatureActivator& Activator() { return fair.ProgressionFeatureActivator; }

    // Returns how the feature's side button looks: "locked", "open", or "" if there is no button.
    std::string SideButton() {
        IFeatureSideButtonFactory& factory = *sideButtons.Factories().at(0);
        const Ref<ProgressionFeatureButton> before = button.ButtonInstance();
        if (before && (!factory.CanBeShown() || factory.IsOutdated(*before)))
            factory.DestroyInstance(*before);
        if (factory.CanBeShown() && !button.ButtonInstance())
            factory.CreateInstance(tree.CurrentScene());
        const Ref<ProgressionFeatureButton> now = button.ButtonInstance();
        if (!now) return "";
        return now->Owner().FindNode("Lock")->Active() ? "locked" : "open";
    }

    // Returns what the routine shows. Closes each view as soon as it has opened.
    std::string Watch(Routine routine) {
        TakeLog();
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        for (int i = 0; i < 50 && fiber.Step(); ++i) {
            Frame();
            CloseTopView();
        }
        EXPECT_TRUE(fiber.IsTerminated());
        for (int i = 0; i < 5; ++i) Frame();
        return TakeLog();
    }
    void CloseTopView() {
        IView* const top = stack.TopView();
        auto* const view = dynamic_cast<ProgressionFeatureView*>(top);
        if (!view || seen == view) return;
        seen = view;
        AddToLog(dynamic_cast<ProgressionFeatureIntroView*>(top) ? "intro" : "info");
        NamedCall("InvokeClose").Run(view->Owner());
    }
    Ref<ProgressionFeatureView> seen;

    std::string PopUp() {
        auto& popUp = dynamic_cast<IPlacementRunnableCanBreak&>(*placements.Find("Fair"));
        NoViews unused;
        return Watch(popUp.Run(unused, {}));
    }

    Given<ProgressionFeaturesConfig> config{ProgressionFeaturesConfig{
        {{.Id = "Fair", .FeatureEnabled = true, .UnlocksAtLevel = 24, .PreviewAtLevel = 20},
         {.Id = "Fair"}}}};
    ProgressionFeatureConfigGetter configGetter{config};
    Given<PlacementsConfig> placementsConfig;
    ProgressionInMemory progress;
    FeatureActivators activators;
    PlacementRunnableRegistry placements{placementsConfig, analytics};
    FeatureSideButtonsRegistry sideButtons;
    FeatureSideButtonAnimatorRegistry animators;
    ProgressionFeaturesRegistry registry;
    FlowStack flows;
    ProgressionFeaturesModel model{Document()};
    ILevelSessionBasicEvents levels;
    FeatureTimerRegistry timers;
    ProgressionFeatureInfoButtonLifecycleHandler infoButtons;
    FeatureLocks locks;
    const ProgressionFeatureServices services{
        Features(),  progress,    configGetter, activators, placements, framework.viewPresentation,
        sideButtons, animators,   registry,     flows,      model,      levels,
        timers,      infoButtons, locks};
    FairHandler handler;
    FairAssets assets;
    FairClient client;
    ProgressionFeatureButtonController button;
    const ProgressionFeature& fair = ProgressionFeatureFactory(services).CreateFeature(
        "Fair", handler, assets, client, button, RegisterFeatureTimer::Yes);
    const Connection sideIsRefreshed =
        Features().OnFeatureActivated.Connect([this](const auto&) { SideButton(); });
};
}  // namespace

TEST_F(ProgressionTest, IsAnnouncedAndOpensAtItsLevels) {
    const struct {
        int unlocks, previews, progress;
        const char* stands;
    } cases[] = {
        {10, 5, 3, ""},  {10, 5, 4, "preview"}, {10, 5, 9, "preview"},  {10, 5, 10, "open"},
        {10, -1, 9, ""}, {0, -1, 0, "open"},    {-1, 1, 99, "preview"}, {5, 9, 8, "open"},
    };
    for (const auto& one : cases) {
        Entry().UnlocksAtLevel = one.unlocks;
        Entry().PreviewAtLevel = one.previews;
        progress.SetProgress(one.progress);
        std::string stands = Activator().ShouldPreview() ? "preview" : "";
        if (Activator().IsUnlocked()) stands += "open";
        EXPECT_EQ(stands, one.stands) << one.unlocks << " " << one.previews << " " << one.progress;
        EXPECT_EQ(locks.IsLocked(handler.FeatureType()), !stands.ends_with("open"));
    }
    config.values.Features.clear();
    EXPECT_FALSE(Activator().IsUnlocked() || Activator().ShouldPreview());
    EXPECT_EQ(registry.TryGetFeature("Fair"), registry.IterateAllFeatures().at(0));
    EXPECT_FALSE(registry.TryGetFeature("fair"));
}

TEST_F(ProgressionTest, TheLockStaysUntilTheRunHasBegunThenOpens) {
    Send({RunOf("fair", 1)});
    EXPECT_EQ(SideButton(), "");
    progress.SetProgress(19);
    EXPECT_EQ(SideButton(), "locked");
    EXPECT_EQ(button.ButtonInstance()->Owner().FindNode("Lock")->Find<Text>()->Get(),
              "Unlock at level \n24");
    activators.Run();
    EXPECT_FALSE(Activator().IsActive());

    progress.SetProgress(24);
    EXPECT_EQ(SideButton(), "locked");
    EXPECT_FALSE(button.HasAnimationsToPlay());
    button.ButtonInstance()->ButtonPressed.Raise();
    EXPECT_FALSE(flows.Top());
    const Ref<ProgressionFeatureButton> announcing = button.ButtonInstance();
    assets.isRunBeingFetched = true;
    activators.Run();
    EXPECT_EQ(SideButton(), "locked");
    EXPECT_FALSE(Activator().IsActive()) << "its theme hasn't arrived";
    assets.isRunBeingFetched = false;
    assets.theme = "Winter";
    activators.Run();
    EXPECT_EQ(TakeLog(), "begins");
    EXPECT_EQ(SideButton(), "locked");
    EXPECT_FALSE(announcing) << "the run has another theme";
    EXPECT_TRUE(button.HasAnimationsToPlay());
    Watch(button.PlayAnimations());
    EXPECT_EQ(SideButton(), "open");
    EXPECT_FALSE(button.HasAnimationsToPlay());
    EXPECT_EQ(timers.GetFeatureTimer("fair")->GetSecondsLeft(), 3600);
}

TEST_F(ProgressionTest, WithoutARunOrItsArtThereIsNoButton) {
    progress.SetProgress(23);
    EXPECT_EQ(SideButton(), "") << "there is no run";
    Send({RunOf("fair", 1)});
    EXPECT_EQ(SideButton(), "locked");
    progress.SetProgress(24);
    assets.available = false;
    activators.Run();
    EXPECT_FALSE(Activator().IsActive());
    assets.available = true;
    activators.Run();
    EXPECT_EQ(SideButton(), "locked") << "the player must see it open";
    button.StopAnimations();
    EXPECT_EQ(SideButton(), "open") << "it's open if the player has left";

    assets.available = false;
    EXPECT_EQ(SideButton(), "");
    EXPECT_EQ(PopUp(), "");
    Entry().FeatureEnabled = false;
    assets.available = true;
    EXPECT_TRUE(Activator().ShouldDeactivate());
    EXPECT_EQ(PopUp(), "ends");
    EXPECT_EQ(SideButton(), "");
}

TEST_F(ProgressionTest, ViewsOpenAutomaticallyAsConfigured) {
    const struct {
        AutoShowViewBehaviour intro, info;
        const char *firstPopUp, *secondPopUp, *firstPress, *secondPress;
    } cases[] = {
        {PlacementFirstTime, Never, "intro pop-up", "pop-up", "screen", "screen"},
        {PlacementAlways, PlacementFirstTime, "intro info pop-up", "intro pop-up", "screen",
         "screen"},
        {FeatureButtonFirstTime, FeatureButtonFirstTime, "pop-up", "pop-up", "info intro screen",
         "screen"},
        {Never, FeatureButtonAlways, "pop-up", "pop-up", "info screen", "info screen"},
    };
    progress.SetProgress(24);
    Send({RunOf("fair", 1)});
    activators.Run();
    ASSERT_EQ(SideButton(), "open");
    const auto press = [this] {
        TakeLog();
        button.ButtonInstance()->ButtonPressed.Raise();
        button.ButtonInstance()->ButtonPressed.Raise();
        for (int i = 0; i < 30; ++i) {
            Frame();
            CloseTopView();
        }
        return TakeLog();
    };
    for (const auto& one : cases) {
        Entry().IntroViewBehaviour = one.intro;
        Entry().InfoViewBehaviour = one.info;
        model.SetIntroViewHasBeenSeen("Fair", false);
        model.SetInfoViewHasBeenSeen("Fair", false);
        EXPECT_EQ(PopUp(), one.firstPopUp);
        EXPECT_EQ(PopUp(), one.secondPopUp);
        EXPECT_EQ(press(), one.firstPress);
        EXPECT_EQ(press(), one.secondPress);
    }
    Entry().IntroViewBehaviour = PlacementFirstTime;
    Entry().InfoViewBehaviour = Never;
    model.SetIntroViewHasBeenSeen("Fair", false);
    EXPECT_EQ(press(), "screen");
    EXPECT_EQ(PopUp(), "pop-up") << "players who have opened the feature know it already";
}

TEST_F(ProgressionTest, ViewsSeenOncePerRunReturnWithTheNextRun) {
    Entry().IntroViewBehaviour = PlacementFirstTimePerFeatureInstance;
    Entry().InfoViewBehaviour = PlacementFirstTime;
    progress.SetProgress(24);
    Send({RunOf("fair", 1)});
    activators.Run();
    EXPECT_EQ(SideButton(), "open");
    EXPECT_EQ(PopUp(), "intro info pop-up");
    KorvanePlayerPrefs::WriteAndWait();
    const auto stored = Document().UserSettingsToHashTable().privateSettings;
    EXPECT_NE(JsonSerializer::Encode(stored).find(R"("introSeen":{"Fair":true})"),
              std::string::npos);

    Pass(3600);
    EXPECT_TRUE(Activator().HasExpired());
    client.canEnd = false;
    EXPECT_EQ(PopUp(), "pop-up");
    client.canEnd = true;
    Send({RunOf("fair", 2)});
    EXPECT_EQ(PopUp(), "ends");
    EXPECT_EQ(SideButton(), "") << "the next run hasn't begun";
    activators.Run();
    EXPECT_EQ(SideButton(), "open");
    EXPECT_EQ(PopUp(), "intro pop-up");

    client.isComplete = true;
    Entry().IntroViewBehaviour = PlacementAlways;
    EXPECT_EQ(PopUp(), "intro pop-up") << "the views still open after an early end";
    EXPECT_FALSE(Activator().IsActive());
}

TEST_F(ProgressionTest, EndsOnlyTheRunThatIsOver) {
    progress.SetProgress(24);
    Send({RunOf("fair", 1)});
    activators.Run();
    Pass(3600);
    Send({RunOf("fair", 2)});
    client.whileItEnds = [this] {  // as a merge with another device does
        Features().DeactivateFeature(handler);
        Features().ActivateFeature(handler);
    };
    EXPECT_EQ(PopUp(), "ends");
    EXPECT_EQ(Activator().FeatureInstanceId(), "fair-2");
}

// Another device's save may bring a run whose theme isn't on this device.
TEST_F(ProgressionTest, WhatFollowsAViewNeedsItsArt) {
    progress.SetProgress(24);
    Send({RunOf("fair", 1)});
    activators.Run();
    SideButton();
    auto& popUp = dynamic_cast<IPlacementRunnableCanBreak&>(*placements.Find("Fair"));
    NoViews unused;
    Fiber mainScreen;
    for (const auto behaviour : {FeatureButtonAlways, PlacementAlways}) {
        TakeLog();
        assets.available = true;
        Entry().IntroViewBehaviour = behaviour;
        if (behaviour == PlacementAlways)
            mainScreen.Start(popUp.Run(unused, {}));
        else
            button.ButtonInstance()->ButtonPressed.Raise();
        for (int i = 0; i < 5; ++i) Frame();
        assets.available = false;
        for (int i = 0; i < 30; ++i) {
            Frame();
            CloseTopView();
        }
        EXPECT_EQ(TakeLog(), "intro");
    }
}

TEST_F(ProgressionTest, AViewThatIsCutOffLeavesTheScreen) {
    progress.SetProgress(24);
    Send({RunOf("fair", 1)});
    activators.Run();
    Fiber intro(fair.IntroViewController.Run());
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_TRUE(stack.TopView());
    EXPECT_TRUE(model.HasIntroViewBeenSeen("Fair"));
    infoButtons.OnPressed("fair");
    intro.Terminate();
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_FALSE(stack.TopView());
}

TEST_F(ProgressionTest, GetsLevelResultsEvenWhileInactive) {
    levels.OnLevelWon.Raise(LevelPlayingContext("Main"));
    levels.OnLevelLost.Raise(LevelPlayingContext("Main"));
    EXPECT_EQ(TakeLog(), "won lost");
}

TEST_F(ProgressionTest, ArtIsFetchedSomeLevelsAhead) {
    PackedAssets packed;
    packed.Pack({"FairDefault"}, {});
    struct Art : IFeatureAssetsAvailability, IAssetIdentifierProvider, IBackgroundTaskRunner {
        explicit Art(const PackedAssets& packed) : packed(packed) {}
        bool AreAssetsAvailable() const override { return packed.downloads && !packed.isOffline; }
        bool CanProvide() const override { return true; }
        AssetIdentifier Get() const override { return {"FairDefault"}; }
        void AddTask(std::string id, Routine task) override {
            AddToLog(id);
            running.Start(std::move(task));
        }
        const PackedAssets& packed;
        Fiber running;
    } art{packed};
    AutomaticAssetBundlesAccessRepository archives{packed, packed};
    AssetSyncEvents events;
    const Connection synced = events.AssetsSynced.Connect([] { AddToLog("synced"); });
    const ProgressionFeatureAssetsServices near{archives, art, progress, configGetter, events};
    const ProgressionFeatureAssetsDownloader downloader("Fair", art, art, near);
    const auto reach = [&](int level) {
        progress.SetProgress(level);
        progress.ProgressChanged.Raise();
        progress.ProgressChanged.Raise();
        for (int i = 0; i < 5; ++i) Frame();
        return TakeLog();
    };

    Entry().UnlocksAtLevel = 40;
    Entry().PreviewAtLevel = 30;
    packed.isOffline = true;
    EXPECT_EQ(reach(14), "");
    EXPECT_EQ(reach(15), "FairDefault");
    packed.isOffline = false;
    packed.downloads = 0;
    EXPECT_EQ(reach(16), "FairDefault synced") << "a failed download is repeated";
    EXPECT_EQ(reach(17), "");

    Entry().PreviewAtLevel = -1;
    EXPECT_TRUE(ShouldDownloadAssets(near, "Fair"));
    Entry().FeatureEnabled = false;
    EXPECT_FALSE(ShouldDownloadAssets(near, "Fair"));
}
