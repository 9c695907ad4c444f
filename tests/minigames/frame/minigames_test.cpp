#include "analytics/events/RecordingAnalytics.h"
#include "cloud/assets/packed_assets.h"
#include "cloud/content/IContentManifestTransition.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "minigames/frame/MinigameAssets.h"
#include "minigames/frame/MinigamePreloader.h"
#include "minigames/frame/MinigamesAnalytics.h"
#include "minigames/frame/MinigamesModel.h"
#include "minigames/frame/MinigamesRegistry.h"
#include "minigames/frame/small_minigame.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/SettingsSections.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
struct Record {
    std::string word;
    void Members(MemberList& m) { m("word", word); }
};

struct MinigameAssetsTest : testing::Test {
    MinigameAssetsTest() {
        static const bool registered =
            (RegisterData<Record>("Word"), RegisterData<Record>("Broken"), true);
        (void)registered;
        FiberCtrl::Begin();
        packed.Pack({"Game"},
                    {{"Word.json", "{ word: \"yes\" }"}, {"Broken.json", "{ word: [] }"}});
        packed.Pack({"Newer"},
                    {{"Word.json", "{ word: \"yes\" }"}, {"View.json", "{ Unheard: {} }"}});
    }
    std::string Load(const std::string& game, const std::string& name) {
        EnumeratorResult<const Record*> found;
        PackedAssets::Run({loader.LoadMinigameAsset<Record>(game, name, found)});
        return found.value ? found.value->word : "none";
    }

    PackedAssets packed;
    IContentManifestTransition manifests;
    AssetBundleMinigameAssetsLoader loader{packed, packed, manifests};
};
}  // namespace

TEST(MinigamesRegistry, KeepsTheirOrderAndRefusesAnIdThatIsThere) {
    MinigamesRegistry registry;
    SmallMinigame first("TripleMatch"), second("PullThePin"), again("TripleMatch");
    registry.RegisterMinigame(first);
    registry.RegisterMinigame(second);
    EXPECT_EQ(registry.IterateMinigames(), (std::vector<IMinigame*>{&first, &second}));
    EXPECT_EQ(registry.TryGetMinigame("PullThePin"), &second);
    EXPECT_EQ(registry.TryGetMinigame("pullThePin"), nullptr);
    try {
        registry.RegisterMinigame(again);
        ADD_FAILURE() << "two with the same id";
    } catch (const std::runtime_error& error) {
        EXPECT_STREQ(error.what(), "Duplicate minigame id TripleMatch");
    }
}

TEST(MinigamesModel, StoresProgressAndFollowsARestoredDocument) {
    SettingsSections sections;
    sections.Add<MinigamesPersistableState>("Minigames", Table::Private);
    const OpenedStore store;
    SynchronizerSlot synchronizer;
    UserSettingsManager document{0, synchronizer, {}, nullptr, sections};
    const UserSettingsGetter<MinigamesPersistableState> getter(document);
    MinigamesModel model(document, getter);
    const SmallMinigame game("Game"), other("Other");
    int changes = 0;
    const Connection changed = model.ProgressChanged.Connect(
        [&](const IMinigame& minigame) { changes += &minigame == &game; });
    EXPECT_EQ(model.GetProgress(&game), 0);
    EXPECT_EQ(model.GetProgress(nullptr), 0);
    model.SetProgress(game, 5);
    const SettingsTables backup = document.UserSettingsToHashTable();
    model.SetProgress(game, 7);
    ASSERT_TRUE(document.Restore(backup));
    EXPECT_EQ(model.GetProgress(&game), 5);
    model.SetProgress(game, 6);
    EXPECT_EQ(document.GetSettings<MinigamesPersistableState>()->minigamesProgress.at("Game"), 6);
    EXPECT_EQ(model.GetProgress(&other), 0);
    EXPECT_EQ(changes, 3);
}

TEST(MinigamesModel, MergeKeepsTheHighestProgress) {
    MinigamesPersistableState own{{{"A", 3}, {"C", 1}}};
    own.MergeFromOther({{{"A", 2}, {"B", 4}, {"C", 6}}}, nullptr);
    EXPECT_EQ(own.minigamesProgress, (std::map<std::string, int>{{"A", 3}, {"B", 4}, {"C", 6}}));
}

TEST(MinigamesAnalytics, CountsLevelsFromOne) {
    RecordingAnalytics all{AddMinigameEvents};
    MinigamesAnalytics analytics(all);
    analytics.LevelStarted("Game", 0);
    analytics.LevelRetry("Game", 2);
    analytics.SendFunnelEvent("Game", 1, "loaded");
    EXPECT_EQ(all.Text(),
              "miniGameLevelStarted LevelNumber=1 MinigameId=Game\n"
              "miniGameLevelRetry LevelNumber=3 MinigameId=Game\n"
              "miniGameFunnel MiniGameState=loaded LevelNumber=2 MinigameId=Game\n");
}

TEST_F(MinigameAssetsTest, AreFetchedOnceAndAgainAfterAFailure) {
    packed.isOffline = true;
    EXPECT_EQ(Load("Game", "Word"), "none");
    EXPECT_FALSE(loader.AssetsReady("Game"));
    packed.isOffline = false;
    EXPECT_EQ(Load("Game", "Word"), "yes");
    EXPECT_EQ(Load("Game", "Nothing"), "none");
    EXPECT_EQ(Load("Game", "Broken"), "none") << "errors don't end the game";
    EXPECT_EQ(Load("Nobody", "Word"), "none");
    EXPECT_EQ(packed.downloads, 2);
    EXPECT_EQ(Load("Newer", "Word"), "none") << "its view couldn't be shown";
}

TEST_F(MinigameAssetsTest, SimultaneousRequestsShareADownload) {
    MinigameAssets assets("Game", loader);
    EnumeratorResult<const Record*> first, second;
    PackedAssets::Run({assets.LoadMinigameAsset<Record>("Word", first),
                       loader.PrepareAssets("Game"),
                       assets.LoadMinigameAsset<Record>("Word", second)});
    EXPECT_TRUE(first.value && first.value == second.value);
    EXPECT_EQ(packed.downloads, 1);
    Fiber cut(assets.Prepare());
    cut.Terminate();
    PackedAssets::Run({assets.Prepare()});  // doesn't wait for the one that was cut off
}

// Records from the old archive are unloaded with it.
TEST_F(MinigameAssetsTest, NewerContentIsReadAnew) {
    EXPECT_EQ(Load("Game", "Word"), "yes");
    int told = 0;
    const Connection outdated = loader.Outdated.Connect([&] { ++told; });
    packed.Pack({"Game"}, {{"Word.json", "{ word: \"no\" }"}});
    PackedAssets::Run({manifests.NewManifestLoaded.InvokeAll()});
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(loader.AssetsReady("Game"));
    EXPECT_EQ(Load("Game", "Word"), "no");
}

TEST(MinigameAssets, MayShipAsPlainFiles) {
    const Templates templates(
        [](const std::string& path) -> std::expected<std::string, std::string> {
            return "{ word: \"" + path + "\" }";
        });
    ResourcesMinigameAssetLoader loader;
    EnumeratorResult<const Record*> found;
    Fiber load(loader.LoadMinigameAsset<Record>("Game", "Word", found), FiberBucket::Manual);
    EXPECT_FALSE(load.Step()) << "it never waits";
    ASSERT_TRUE(found.value);
    EXPECT_EQ(found.value->word, "Game/Word");
}

TEST(MinigamePreloader, TriesAgainAsLongAsTheArtIsMissing) {
    FiberCtrl::Begin();
    TakeLog();
    MinigamePreloader preloader;
    SmallMinigame game("Game");
    game.isAway = true;
    const Connection changed = preloader.PreloadStateChanged.Connect(
        [&] { AddToLog(preloader.IsPreloading(game) ? "still" : "ended"); });
    const auto frames = [](int count) {
        for (; count > 0; --count) FiberCtrl::Step();
    };
    preloader.PreloadMinigame(game, 2);
    preloader.PreloadMinigame(game, 2);
    frames(9);
    EXPECT_EQ(TakeLog(), "art level ended");
    game.isAway = false;
    preloader.PreloadMinigame(game, -1);
    frames(9);
    preloader.PreloadMinigame(game, -1);
    frames(9);
    EXPECT_EQ(TakeLog(), "art ended");
}

TEST(MinigamePreloader, WaitingEndsAfterTwoSeconds) {
    FiberCtrl::Begin();
    MinigamePreloader preloader;
    SmallMinigame game("Game");
    game.framesToLoad = 1000;
    Fiber waiting(preloader.LoadArtOf({&game}), FiberBucket::Manual);
    double seconds = 0;
    for (; waiting.Step() && seconds < 9; seconds += 0.1) frameClock.unscaledTime += 0.1;
    EXPECT_NEAR(seconds, 2, 0.15);
    EXPECT_TRUE(preloader.IsPreloading(game)) << "it goes on loading";
}
