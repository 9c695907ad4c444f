#include "PlayedStory.h"
#include "story/episodes/model/EpisodeFlowRecords.h"

namespace {
struct JumpsTest : PlayedRoom, testing::Test {
    void Jump(const std::string& task, IncludeTask past = IncludeTask::No) {
        jumper.SetTaskActive(task, past);
        UntilReloaded();
    }
};
}  // namespace

TEST_F(JumpsTest, RepeatedJumpsGiveConsistentStates) {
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
    choices.SetVariation("table", "broken");  // players can't choose this one
    Jump("hair");
    EXPECT_EQ(Choices(), "seat:chair table:oak*");
}

TEST_F(JumpsTest, ListenersAreNotifiedOnceAllChoicesAreSet) {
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

TEST_F(JumpsTest, JumpsDressAbsentCharactersToo) {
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
