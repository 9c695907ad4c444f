#include "story/devtools/PlayedStory.h"

namespace {
// Takes a frame for each scene, and counts how many are loaded in parallel.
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
        if (i != 7) expected += "A/t" + std::to_string(i) + " ";  // t7 has no scene
    EXPECT_EQ(order, expected);
}
