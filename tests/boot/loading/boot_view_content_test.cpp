#include "boot/loading/BootViewContent.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/json_serializer.h"
#include "story/cutscenes/stage.h"

#include <gtest/gtest.h>

namespace {
struct Document : IUserSettingsGetter<BootViewContentPersistableState> {
    std::shared_ptr<BootViewContentPersistableState> Get() const override { return state; }
    std::shared_ptr<BootViewContentPersistableState> state =
        std::make_shared<BootViewContentPersistableState>();
};

}  // namespace

TEST(BootViewContent, IsChosenByAnActionOfTheStory) {
    Document document;
    SceneStage stage;
    BootViewContentController content(document, stage);
    SetBootViewCutsceneActionLogic logic(content);
    const auto load = [&] {
        EnumeratorResult<std::string> figure;
        Fiber(content.LoadBootCharacterCutscene(figure), FiberBucket::Manual).StepUntilTerminated();
        return figure.value;
    };
    EXPECT_EQ(load(), "");

    SetBootViewCutsceneActionData choice;
    choice.cutsceneId = "Ferry";
    ActionRun run = stage.RunOf(choice);
    Fiber(logic.Run(choice, run), FiberBucket::Manual).StepUntilTerminated();
    EXPECT_EQ(load(), "") << "there is no such scene";
    stage.texts["Ferry"] = "";
    EXPECT_EQ(load(), "Ferry");
}

TEST(BootViewContent, MergeKeepsThisDevicesContent) {
    using State = BootViewContentPersistableState;
    EXPECT_EQ(JsonSerializer::Encode(State()), "{}");
    State state = JsonSerializer::Decode<State>(R"({"csid":""})").value();  // from an older version
    state.MergeFromOther({"Ferry"}, nullptr);
    state.MergeFromOther({"Lighthouse"}, nullptr);
    EXPECT_EQ(state.bootViewCutsceneId, "Ferry");
}
