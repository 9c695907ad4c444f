#include "PlayedStory.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/episodes/model/EpisodeFlowRecords.h"

namespace {
struct JumpsTest : PlayedRoom, testing::Test {
    void Jump(const std::string& task, IncludeTask past = IncludeTask::No) {
        jumper.SetTaskActive(task, past);
        UntilReloaded();
    }
};

// Takes a frame for each scene, and counts those that are loaded side by side.
struct SlowScenes final : ICutsceneLoader {
    Routine LoadCutsceneAsset(std::string id,
                              EnumeratorResult<CutsceneAssetResult> result) override {
        ++batches[frame];
        co_yield NextStep;
        if (id != "A/t7")
            result.value.scene = std::make_shared<CutsceneAsset>(
                id, R"({ groups: [{ actions: [{ _type_: "ChangeCustomization", customizableId: ")" +
                        id + R"(" }] }] })");
    }
    int frame = 0;
    std::map<int, int> batches;
};
}  // namespace

TEST_F(JumpsTest, FitTogetherAndLast) {
    const struct {
        const char* task;
        IncludeTask past;
        const char *done, *choices;
    } jumps[] = {
        {"hair", IncludeTask::No, "lettertableseat", "seat:chair table:oak*"},
        {"hair", IncludeTask::Yes, "lettertableseathair", "seat:chair table:oak*"},
        {"table", IncludeTask::No, "letter", ""},
        {"letter", IncludeTask::No, "", ""},
        {"seat", IncludeTask::No, "lettertable", "table:oak*"},
    };
    for (const auto& [task, past, done, chosen] : jumps) {
        Jump(task, past);
        EXPECT_EQ(Done("A"), done) << task;
        EXPECT_EQ(Choices(), chosen) << task;
        EXPECT_EQ(model.IsEpisodeComplete("A"), past == IncludeTask::Yes) << task;
        EXPECT_LE(Tree()->GetLastCompletedTaskIds().size(), 1u) << task;
        const auto next = NextStart();
        EXPECT_EQ(Choices(*next), chosen) << task;
        EXPECT_EQ(CompletedTasks(*next).IsCompleted("A", "letter"), *done != 0) << task;
    }
}

TEST_F(JumpsTest, KeepWhatThePlayerHasChosen) {
    choices.SetVariation("table", "painted");
    Jump("hair");
    EXPECT_EQ(Choices(), "seat:sofa table:painted*");
    choices.SetVariation("table", "broken");  // which nobody can choose any more
    Jump("hair");
    EXPECT_EQ(Choices(), "seat:chair table:oak*");
}

// The salon opens with the first choice there.
TEST_F(JumpsTest, TellWhoeverLooksAtChoices) {
    std::string seen;
    const Connection changed =
        model.CurrentEpisodeChanged.Connect([this, &seen] { seen = Choices(); });
    Jump("hair");
    EXPECT_EQ(seen, "seat:chair table:oak*");
}

TEST_F(JumpsTest, FollowEachOtherWithoutWaiting) {
    choices.SetVariation("table", "painted");
    for (const char* const task : {"hair", "seat", "hair"})
        jumper.SetTaskActive(task, IncludeTask::No);
    EXPECT_EQ(Done("A"), "lettertableseat");  // at once
    UntilReloaded();
    EXPECT_EQ(Choices(), "seat:sofa table:painted*");
}

TEST_F(JumpsTest, DressWhoIsNotThere) {
    auto wardrobe = std::make_unique<WardrobeFlowData>();
    wardrobe->cutscene.guid = "A/wardrobe";
    Episode dressing{.id = "C", .story = TaskTreeAsset{"C", TreeOf("C", "hair")}};
    dressing.flows.flows.push_back(std::move(wardrobe));
    scenes.AddInfo({"A/wardrobe", "A", {"Wrenna", "Hobbe"}});
    Write("C/hair", "WrennaHair");
    for (const char* const expected : {"WrennaHair:bun*", ""}) {
        unlockers.Create()->Unlock({{&dressing, *expected ? "hair" : "", IncludeTask::Yes}});
        UntilReloaded();
        EXPECT_EQ(Choices(), expected);
    }
}

TEST(ActionHistory, LoadsScenesInBatchesAndKeepsTheirOrder) {
    std::string tasks = "t0";
    for (int i = 1; i <= 45; ++i)
        tasks += ", t" + std::to_string(i) + " < t" + std::to_string(i - 1);
    const TaskTreeData tree = TreeOf("A", tasks);
    const PlayedStory registersRecords({{"A", "a"}});
    SlowScenes loader;
    ActionHistoryExtractor extractor(loader);
    const auto calculate = [&](const std::string& task, IncludeTask include) {
        const EnumeratorResult<ActionHistory> result;
        loader.batches.clear();
        Fiber fiber(extractor.CalculateFromTask(tree, task, include, result), FiberBucket::Manual);
        while (fiber.Step()) ++loader.frame;
        return result.value;
    };
    EXPECT_TRUE(calculate("t0", IncludeTask::No).empty());
    EXPECT_TRUE(loader.batches.empty());

    const ActionHistory history = calculate("t45", IncludeTask::No);
    std::string sizes, order, expected;
    for (const auto& [frame, count] : loader.batches) sizes += std::to_string(count) + " ";
    EXPECT_EQ(sizes, "20 20 5 ");
    for (const auto* const change :
         IActionHistoryExtractor::GetActionHistory<ChangeCustomizationActionData>(history))
        order += change->CustomizableId + " ";
    for (int i = 0; i < 45; ++i)
        if (i != 7) expected += "A/t" + std::to_string(i) + " ";  // it has no scene
    EXPECT_EQ(order, expected);
}
