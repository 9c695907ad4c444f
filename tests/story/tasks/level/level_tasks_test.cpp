#include "diagnostics/GivenConfig.h"
#include "economy/items/IInventoryService.h"
#include "foundation/call_log.h"
#include "foundation/flows/flow_stack.h"
#include "level/next/GivenLevel.h"
#include "level/next/ILevelInfoFetcher.h"
#include "liveops/placements/no_views.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/flow/ITaskFlowFactory.h"
#include "story/tasks/level/AutoOpenTaskView.h"
#include "story/tasks/level/LevelFlowTasks.h"
#include "story/tasks/level/StoryCurrency.h"
#include "story/tasks/model/TaskCosts.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterLevelTaskClasses();

namespace {
struct Stars : IInventoryService {
    void Add(const std::string&, int, AnalyticsTag, std::string_view, std::string_view) override {}
    void Consume(const std::string&, int, AnalyticsTag) override {}
    int GetAmount(const std::string& item) const override { return item == "star" ? held : 0; }
    void Set(const std::string& item, int amount, AnalyticsTag) override {
        held = amount;
        InventoryChanged.Raise({item, amount, std::nullopt});
    }
    bool DoesItemExist(const std::string&) const override { return true; }
    const InventoryItemMetaData* GetItemMetaData(const std::string&) const override { return {}; }
    std::vector<const InventoryItemMetaData*> GetAllItemsMetaData() const override { return {}; }
    int held = 0;
};

// Each task costs 150.
struct StoryCurrencyTest : testing::Test, StoryPlayer, IAvailableLevelPlayingContext {
    StoryCurrencyTest() : StoryPlayer({{"A", "begin*, x < begin"}, {"B", "y, z"}}) {}
    LevelPlayingContext GetContextForNextAvailableLevel() override { return LevelPlayingContext(); }
    void UpdateContext() override {
        AddToLog(reader.HasEnoughStoryCurrency() ? "enough" : "missing");
    }

    Stars inventory;
    const EpisodeCurrencyGetter currencies;
    const EpisodeTierTaskCostGetter tierCosts;
    const TaskCostCalculator costs{currencies, tierCosts, tiers};
    TaskTreeCostCalculator treeCosts{costs, currencies};
    TotalStoryCurrencyCostCalculator totals{taskTrees, treeCosts, progression.model};
    EnoughStoryCurrencyReader reader{inventory, totals, database};
    const StoryCurrencyWatcher watcher{inventory, model, reader, *this};
};

struct GoToTasksTest : CanvasViewsTest, ILevelFlowActiveTasksCounter {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterLevelTaskClasses(), true);
        ASSERT_TRUE(registered);
    }
    int GetActiveTasks() const override { return affordable; }
    int affordable = 0;
    ProgressionInMemory progress;
};

struct AutoOpenTest : testing::Test,
                      StoryPlayer,
                      ILevelInfoFetcher,
                      ITaskFlowFactory,
                      IPlacementRunnableRegistry {
    AutoOpenTest() : StoryPlayer({{"A", "x"}}) {
        config->fromLevel = 3;
        config->toLevel = 4;
        Play("A");
    }
    bool CanFetchLevelInfo() const override { return true; }
    std::shared_ptr<ILevelInfo> GetInfoForCurrentAvailableLevel() override {
        return std::make_shared<GivenLevel>("Main", number);
    }
    struct List : IFlow {
        Routine Run() override {
            AddToLog("list");
            co_return;
        }
    };
    std::shared_ptr<IFlow> CreateTaskFlow(std::shared_ptr<ITaskTree>, const Episode&) override {
        return std::make_shared<List>();
    }
    void Register(IPlacementRunnable&) override {}
    IPlacementRunnable* Find(std::string_view) const override { return nullptr; }

    // What the player sees on returning to the main screen before this level.
    std::string ReturnBefore(int level) {
        number = level;
        EnumeratorResult<bool> broken;
        NoViews noViews;
        Fiber fiber(placement.Run(noViews, broken), FiberBucket::Manual);
        for (int frames = 0; fiber.Step() && frames < 20; ++frames) flows.Step();
        return TakeLog() + (broken ? " broken" : "");
    }

    int number = 0;
    FlowStack flows;
    GivenConfig<AutoOpenTaskViewConfig> config;
    AutoOpenTaskViewPlacement placement{config, *this, model, trees.factory, *this, flows, *this};
};
}  // namespace

TEST_F(GoToTasksTest, IsShownIfATaskIsAffordable) {
    const struct {
        int levelsWon, tasks;
        bool isShown;
    } cases[] = {{3, 1, false}, {4, 1, true}, {4, 0, false}};
    for (const auto& [levelsWon, tasks, isShown] : cases) {
        progress.SetProgress(levelsWon);
        affordable = tasks;
        Node& way =
            Create(R"(LevelFlowGoToTasksButton: { buttonPivot: "Way", disableUntilLevelIndex: 3 },
                              children: { Way: {} })")
                .Root();
        auto& button = *way.Find<LevelFlowGoToTasksButton>();
        button.Inject(static_cast<ILevelFlowActiveTasksCounter&>(*this));
        button.Inject(static_cast<IMainProgressionModel&>(progress));
        EXPECT_EQ(way.FindNode("Way")->Active(), isShown) << levelsWon << " " << tasks;
    }
}

TEST_F(StoryCurrencyTest, IsEnoughIfItPaysForAllRemainingTasks) {
    inventory.Set("star", 449, {});
    EXPECT_EQ(TakeLog(), "");
    inventory.Set("star", 450, {});
    EXPECT_EQ(TakeLog(), "enough");
    Play("A", "begin x");
    inventory.Set("star", 300, {});
    EXPECT_EQ(TakeLog(), "") << "paying for a task changes nothing";
    Load({{"A", "begin*, x < begin"}, {"B", "y, z"}, {"C", "w"}});
    inventory.Set("star", 301, {});
    EXPECT_EQ(TakeLog(), "missing") << "there is a new episode";
    Load({{"A", "begin*, x < begin"}});
    model.CurrentEpisodeChanged.Raise();
    EXPECT_EQ(TakeLog(), "enough") << "without a single star";
}

TEST_F(AutoOpenTest, OpensTheListOnceForEachOfTheFirstLevels) {
    EXPECT_EQ(ReturnBefore(2), "");
    EXPECT_EQ(ReturnBefore(3), "list broken");
    EXPECT_EQ(ReturnBefore(3), "") << "the level was lost";
    EXPECT_EQ(ReturnBefore(4), "list broken");
    EXPECT_EQ(ReturnBefore(5), "");
    config->fromLevel = config->toLevel = 0;
    EXPECT_EQ(ReturnBefore(0), "") << "a dream has no number, and the list is switched off";
}
