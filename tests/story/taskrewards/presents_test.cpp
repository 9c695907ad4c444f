#include "diagnostics/GivenConfig.h"
#include "economy/items/CommonPresents.h"
#include "economy/items/InventoryService.h"
#include "engine/node/rectangle.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "rewards/core/LoggingRewards.h"
#include "rewards/core/RewardPackageWidget.h"
#include "story/taskrewards/TaskRewardView.h"
#include "story/taskrewards/TaskRewardsSystem.h"
#include "story/tasks/flow/ChooseTaskRegistries.h"
#include "story/tasks/flow/TaskScreens.h"
#include "story/tasks/model/TaskProgressionCalculator.h"

void RegisterRewardIconClasses();
void RegisterTaskRewardClasses();

namespace {
// Tasks whose ids begin with "s" are in the salon, all others in the interior. Each package has a
// different number of coins.
struct PresentsTest : TaskScreensTest,
                      IStoryTaskTypeProvider,
                      IGameItemsDistributor,
                      LoggingRewardDisplays {
    static void SetUpTestSuite() {
        TaskScreensTest::SetUpTestSuite();
        static const bool registered =
            (RegisterRewardIconClasses(), RegisterTaskRewardClasses(), true);
        ASSERT_TRUE(registered);
    }
    PresentsTest()
        : TaskScreensTest({{"A", "begin*, s1 < begin, s2 < begin, floor < s1, lamp < floor"},
                           {"B", "x, y < x"}},
                          [](SettingsSections& sections) {
                              sections.Add<Inventory::PersistableState>("in", Table::Private);
                          }) {
        files["Present"] = R"({ place: { width: 10, height: 10 }, RewardPackageWidget: {},
                                TaskRewardWidget: { packageWidget: "." } })";
        files[TaskRewardView::path] = R"({ place: {}, Canvas: {}, TaskRewardView: {
            packageWidget: "Package", rewardAnimation: ".", backgroundAnimation: ".",
            movementCurve: { keys: [{}, { time: 0.1, value: 1 }] }, targetFrame: "Frame", rewardAnchor: "Package" },
            ClipPlayer: {}, children: { Frame: {}, Package: { place: { width: 9, height: 9 }, RewardPackageWidget: {} } } })";
        Play("A", "begin");
    }
    void Configure(const std::string& text) {
        auto read = JsonSerializer::Decode<TaskRewardsConfig>(text);
        *config.section = std::move(read.value());
    }

    StoryTaskType GetTaskType(const StoryTaskData& task) const override {
        return task.id.front() == 's' ? StoryTaskType::Salon : StoryTaskType::Interior;
    }
    static std::string CoinsOf(const PresentPackage& package) {
        const auto& items = package->gameItemsPackage.items;
        return items.empty() ? "nothing" : std::to_string(items.front().amount);
    }
    void Distribute(const GameItemsDistributionPackage& given) override {
        AddToLog("+" + std::to_string(given.package.items.front().amount));
    }
    Flow CreateFlow(Reward reward) override {
        return std::make_shared<LoggingFlow>("open" + CoinsOf(reward->rewardPackage));
    }

    // Stands in for the flow that shows the list of tasks.
    struct List : IChooseTaskFlowContext {
        explicit List(std::shared_ptr<ITaskTree> tree)
            : tree(std::move(tree)), last(this->tree->GetLastCompletedTaskIds()) {}
        ITaskTree& TaskTree() const override { return *tree; }
        const std::vector<std::string>& LastCompletedTaskIds() const override { return last; }
        const Fiber& AnimateLastCompletedTaskFiber() const override { return animation; }
        void SetCloseView(bool closeView) override { closes = closeView; }
        const std::shared_ptr<ITaskTree> tree;
        const std::vector<std::string> last;
        const Fiber animation;
        bool closes = false;
    };
    // Returns what was displayed and given in the frame in which the list clears the last completed
    // tasks.
    std::string Open() {
        list = std::make_shared<List>(Tree());
        handlers.Handlers().front()->Initialize(*list);
        Tree()->ClearLastCompletedTask();
        TakeLog();
        fiber.Start(handlers.Handlers().front()->FlowStarted(list));
        return TakeLog();
    }
    std::string ShowAll() {
        FramesUntil([this] { return fiber.IsTerminated(); });
        return TakeLog();
    }
    static std::string On(const Node& bar) {
        std::string presents;
        for (Node* const present : bar.Children())
            if (const auto& package = present->Find<RewardPackageWidget>()->Package())
                presents += Format("{0} at {1}, ", CoinsOf(package),
                                   present->GetRectangle().GetPlacement().anchorLow.x);
        return presents;
    }

    GivenConfig<TaskRewardsConfig> config;
    const TaskProgressionCalculator progress;
    ChooseTaskFlowHandlerRegistry handlers;
    std::shared_ptr<List> list;
    IRewardFlowEvents rewardFlowEvents;
    TaskRewardsSystem system{model,
                             *this,
                             rewardFlowEvents,
                             config,
                             trees.factory,
                             handlers,
                             *this,
                             *this,
                             *this,
                             stack,
                             const_cast<TaskProgressionCalculator&>(progress),
                             document};
    Fiber fiber;
};

std::string Coins(int amount, const char* domain = "Inventory") {
    return Format(R"({"items": [{"id": "{0}.Coin", "amount": {1}}]})", domain, amount);
}
std::string Package(const char* key, int coins, const char* domain = "Inventory") {
    return Format(R"("{0}": {"_type_": "PresentsRewardPackage", "Reward": {1}})", key,
                  Coins(coins, domain));
}
const std::string twoOnTheWay =
    R"({"allowProgressBasedRewards": true, "rewards": [{"episodeId": "A", "progressRewards": [)"
    R"({"progressPercentage": 50, )" +
    Package("rewardPackage", 300) +
    R"(}, {"progressPercentage": 60}, {"progressPercentage": 100, )" +
    Package("rewardPackage", 800) + "}]}]}";
}  // namespace

TEST_F(PresentsTest, AreShownOnTheBarAndGivenOnce) {
    Configure(twoOnTheWay);
    Node& bar = Show(R"(TaskRewardsProgressionWidget: { area: "Area", rewardPrefab: "Present" },
                        children: { Area: {} })")
                    .Root();
    Node& area = *bar.FindNode("Area");
    EXPECT_EQ(On(area), "300 at 0.5, 800 at 1, ") << "rewards without a package are ignored";
    EXPECT_EQ(Open(), "");
    ShowAll();

    Tree()->CompleteTask("s1");
    EXPECT_EQ(Open(), "");
    ShowAll();
    Tree()->CompleteTask("s2");
    EXPECT_EQ(Open(), "display +300") << "at once, whatever happens to the list afterwards";
    EXPECT_EQ(On(area), "300 at 0.5, 800 at 1, ") << "until it has been shown";
    EXPECT_EQ(ShowAll(), "open300");
    EXPECT_EQ(On(area), "800 at 1, ");
    EXPECT_FALSE(list->closes);
    EXPECT_EQ(Open(), "");
    ShowAll();

    Tree()->CompleteTask("floor");
    Tree()->CompleteTask("lamp");
    Open();
    fiber.Terminate();
    EXPECT_EQ(On(area), "") << "ended from outside";
    Frames(2);
    EXPECT_EQ(stack.Count(), 1);
}

TEST_F(PresentsTest, PresentsPaidOnAnotherDeviceAreHidden) {
    Configure(twoOnTheWay);
    Tree()->CompleteTask("s1");
    Tree()->CompleteTask("s2");
    Inventory::NoteCommonPresent(document, "chapter A 50% of 4", {{"Coin", 300}});
    const Node& area =
        *Show(R"(TaskRewardsProgressionWidget: { area: "Area", rewardPrefab: "Present" },
                                children: { Area: {} })")
             .Root()
             .FindNode("Area");
    EXPECT_EQ(On(area), "800 at 1, ");
    EXPECT_EQ(Open(), "");
    EXPECT_EQ(On(area), "800 at 1, ");
}

TEST_F(PresentsTest, AreGivenAfterAllTasksOfAPlace) {
    const std::string places =
        Package("interiorRewardPackage", 1) + ", " + Package("salonRewardPackage", 2, "Fabrics");
    const struct {
        std::string config, done, given;
        bool closes;
    } cases[] = {
        {R"({"allowStoryTypeRewards": true, "rewards": [{"episodeId": "A", )" + places + "}]}",
         "s1 s2", "display +2", true},
        {R"({"allowStoryTypeRewards": true, "onlyAllowTheLastReward": true, "defaultRewards": [{)" +
             places + "}]}",
         "floor lamp", "display +1", false},
        {R"({"rewards": [{"episodeId": "A", )" + places + "}]}", "", "", false},
    };
    for (const auto& [text, done, given, closes] : cases) {
        Configure(text);
        Play("A", done);
        EXPECT_EQ(Open(), given) << text;
        EXPECT_EQ(list->closes, closes) << text;
        ShowAll();
    }
}

TEST_F(PresentsTest, PresentsOfAPlaceAreShownAtItsLastTask) {
    Configure(R"({"allowStoryTypeRewards": true, "rewards": [{"episodeId": "A", )" +
              Package("interiorRewardPackage", 1) + ", " + Package("salonRewardPackage", 2) +
              "}]}");
    const Node& area =
        *Show(R"(TaskRewardsProgressionWidget: { area: "Area", rewardPrefab: "Present" },
                               children: { Area: {} })")
             .Root()
             .FindNode("Area");
    EXPECT_EQ(On(area), "1 at 1, 2 at 0.5, ");
    Tree()->CompleteTask("s1");
    Tree()->CompleteTask("s2");
    Open();
    ShowAll();
    EXPECT_EQ(On(area), "1 at 1, ");
}

TEST_F(PresentsTest, DefaultPresentsTakeTurns) {
    Configure(R"({"allowStoryTypeRewards": true, "defaultRewards": [{)" +
              Package("interiorRewardPackage", 1) + "}, {" + Package("interiorRewardPackage", 2) +
              "}]}");
    Play("B");
    const auto presents = [this] {
        std::string all;
        for (const PresentPackage& package :
             system.taskRewardGetter.IterateAllKindOfRewards("B", *Tree()))
            all += CoinsOf(package);
        return all;
    };
    EXPECT_EQ(presents(), "1");
    Tree()->CompleteTask("x");
    EXPECT_EQ(presents(), "2");
    const auto twin = std::make_shared<PresentsRewardPackage>();
    EXPECT_FALSE(system.taskRewardGetter.TryGetStoryTaskTypeFromRewardPackage("B", *Tree(), twin));
}
