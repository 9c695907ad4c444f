#include "boot/configuration/IConfigGetter.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/content/ISystemContentLoader.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/flow.h"
#include "foundation/records/kinds.h"
#include "foundation/time/clock.h"
#include "level/flow/logging_views.h"
#include "level/next/IMainProgressionModel.h"
#include "minigames/frame/IMinigamesModel.h"
#include "minigames/frame/MinigamePreloader.h"
#include "minigames/frame/MinigamesRegistry.h"
#include "minigames/frame/small_minigame.h"
#include "minigames/slots/LastCompletedIndexModel.h"
#include "minigames/slots/MinigameMainProgressionModel.h"
#include "minigames/slots/PlayMinigameAction.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"
#include "story/cutscenes/stage.h"

#include <gtest/gtest.h>

void RegisterCutsceneClasses();

namespace {
// The player's progress, which is the same in all minigames.
struct PlayedMinigames : IMinigamesModel {
    void SetProgress(const IMinigame&, int value) override { progress = value; }
    int GetProgress(const IMinigame*) const override { return progress; }
    int progress = 0;
};

// A player at some level, with everything that slots depend on.
struct MinigameSlotsTest : testing::Test,
                           IConfigGetter<MinigamesMainProgressionConfig>,
                           ILastCompletedIndexModel,
                           IMainProgressionModel,
                           IBackgroundTaskRunner {
    MinigameSlotsTest() {
        FiberCtrl::Begin();
        registry.RegisterMinigame(pins);
        registry.RegisterMinigame(heap);
        Inject("Pins", "10,10,15");
        Inject("Heap", "15,20");
        TakeLog();
    }

    void Inject(const char* id, const char* levelNumbers) {
        InjectedMinigame& injected = config->InjectedGames.emplace_back();
        injected.MinigameId = id;
        FromText(levelNumbers, injected.ProgressionIndices);
    }
    std::shared_ptr<const MinigamesMainProgressionConfig> Get() const override { return config; }
    int LastCompletedIndex() const override { return index; }
    void SetLastCompletedIndex(int) override {}
    int LastCompletedCounter() const override { return counter; }
    void SetLastCompletedCounter(int) override {}
    bool HasPaidInScene(const std::string&) const override { return false; }
    void SetPaidInScene(const std::string&) override {}
    int GetProgress() const override { return progress; }
    void AddTask(std::string id, Routine) override { EXPECT_EQ(id, "PreloadFirstMinigame"); }

    void Reach(int levelNumber) {
        progress = levelNumber - 1;
        ProgressChanged.Raise();
    }
    // Returns the next minigame, or "level". Asks for it in every frame, as tutorials do.
    std::string Next() {
        for (int i = 0; i < 20; ++i) {
            std::ignore = model.TryGetInjectedMinigame(progress);
            FiberCtrl::Step();
        }
        const IMinigame* const next = model.TryGetInjectedMinigame(progress);
        return next ? next->Id() : "level";
    }

    std::shared_ptr<MinigamesMainProgressionConfig> config =
        std::make_shared<MinigamesMainProgressionConfig>();
    MinigamesRegistry registry;
    SmallMinigame pins{"Pins"}, heap{"Heap"};
    MinigamePreloader preloader;
    FakeLifeCycle life;
    int index = 0, counter = 0, progress = 0;
    PlayedMinigames played;
    const MinigameSlotServices services{registry, *this, *this, preloader, *this, played};
    MinigameMainProgressionModel model{services, *this, life};
};
}  // namespace

TEST(MinigameSlots, AreWrittenAsNumbersOfLevels) {
    const struct {
        const char* text;
        std::vector<int> indices;
        const char* again;
    } cases[] = {{"10,10,15", {9, 9, 14}, "10,10,15"},
                 {" 3 ,,+4,x,5y,0,-2,99999999999", {2, 3}, "3,4"},
                 {"", {}, ""}};
    for (const auto& one : cases) {
        ProgressionIndexList list{{1}};
        EXPECT_TRUE(FromText(one.text, list));
        EXPECT_EQ(list.indices, one.indices) << one.text;
        EXPECT_EQ(ToText(list), one.again);
    }
}

TEST(MinigameSlots, MergeNeverReopensPaidSlots) {
    using State = MinigameMainProgressionPersistableState;
    const struct {
        State own, other, merged;
    } cases[] = {{{9, 2, {}}, {9, 1, {}}, {9, 2, {}}},
                 {{9, 1, {}}, {9, 100, {}}, {9, 100, {}}},
                 {{30, 1, {"trunk"}}, {9, 100, {}}, {30, 1, {"trunk"}}},
                 {{9, 100, {"trunk"}}, {30, 1, {"sea", "trunk"}}, {30, 1, {"trunk", "sea"}}}};
    for (const auto& one : cases) {
        State state = one.own;
        state.MergeFromOther(one.other, nullptr);
        EXPECT_EQ(state.LastCompletedIndex, one.merged.LastCompletedIndex);
        EXPECT_EQ(state.LastCompletedCounter, one.merged.LastCompletedCounter);
        EXPECT_EQ(state.PaidInScenes, one.merged.PaidInScenes);
    }
}

TEST(MinigameSlots, MergedProgressIsReported) {
    using State = MinigameMainProgressionPersistableState;
    FiberCtrl::Begin();
    const OpenedStore store;
    SynchronizerSlot synchronizer;
    SettingsSections sections;
    sections.Add<State>("mmp", Table::Private);
    UserSettingsManager document(0, synchronizer, {}, nullptr, sections);
    const UserSettingsGetter<State> state(document);
    LastCompletedIndexModel model(document, state);
    int seen = 0;
    const Connection told =
        model.LastCompletedIndexChanged.Connect([&] { seen = model.LastCompletedIndex(); });
    document.MergeLocalWithData(
        {.PrivateSettings = Json::Table({{"mmp", Json::Table({{"lci", 9}, {"lcc", 1}})}}),
         .PublicSettings = Json::Table({})});
    synchronizer.SettingsSynced.Raise();
    EXPECT_EQ(seen, 9);
    EXPECT_EQ(model.LastCompletedCounter(), 1) << "otherwise the slot would pay after each start";
}

TEST_F(MinigameSlotsTest, StayOpenUntilTheirLastGameIsDone) {
    const struct {
        int level, index, counter, played;
        const char* next;
    } cases[] = {
        {9, 0, 0, 0, "level"},  {10, 0, 0, 0, "Pins"},    {10, 9, 1, 1, "Pins"},
        {10, 9, 2, 2, "level"}, {10, 9, 100, 0, "level"}, {10, 8, 100, 0, "Pins"},
        {15, 9, 2, 0, "Pins"},  {20, 0, 0, 0, "Heap"},    {20, 0, 0, 3, "level"},
    };
    for (const auto& one : cases) {
        index = one.index;
        counter = one.counter;
        played.progress = one.played;
        Reach(one.level);
        EXPECT_EQ(Next(), one.next) << one.level << " " << one.index << " " << one.counter;
    }
    model.SetForcedMinigame("Heap");
    played.progress = 0;
    EXPECT_EQ(Next(), "Heap");
    model.SetMinigamesEnabled(false);
    EXPECT_EQ(Next(), "level");
}

// Without a connection, the game doesn't try again in every frame.
TEST_F(MinigameSlotsTest, FetchOnceForEachReasonToTryAgain) {
    pins.isAway = true;
    Reach(10);
    EXPECT_EQ(Next(), "level");
    EXPECT_EQ(TakeLog(), "art level");
    life.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(Next(), "level");
    EXPECT_EQ(TakeLog(), "art level");
    pins.isAway = false;
    EXPECT_EQ(Next(), "level");
    Reach(10);
    EXPECT_EQ(Next(), "Pins");
    model.Exclude(pins);
    EXPECT_EQ(Next(), "level") << "it couldn't be played";
    life.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(Next(), "Pins");
}

// Saves use these names to remember what has paid. The first game of a scene keeps its old name,
// because older saves have it.
TEST_F(MinigameSlotsTest, EachGameOfASceneHasANameOfItsOwn) {
    struct : IPlayMainProgressionMinigameFlowFactory {
        struct Flow : IFlow {
            Routine Run() override { co_return; }
        };
        std::shared_ptr<IFlow> Create(PlayMainProgressionMinigameData data) override {
            names.push_back(data.SceneId);
            return std::make_shared<Flow>();
        }
        std::vector<std::string> names;
    } flows;
    LoggingViews curtains;
    PlayMinigameActionLogic logic(flows, registry, preloader, curtains, model);
    RegisterCutsceneClasses();
    Kinds<ActionData>::Add<PlayMinigameActionData>("PlayMinigame");
    SceneStage stage;
    stage.system.logicRegistry.Register(logic);
    const auto scene = stage.Scene(R"({ groups: [{ actions: [
        { _type_: "PlayMinigame", gameId: "Pins" },
        { _type_: "PlayMinigame", gameId: "Heap", levelIndex: 2 } ] }] })");
    scene->Id = "trunk";
    frameClock.step = 0.1f;
    const Fiber playing(scene->Run());
    for (int i = 0; i < 50; ++i) FiberCtrl::Step();
    EXPECT_EQ(flows.names, (std::vector<std::string>{"trunk", "trunk Heap 2"}));
}
