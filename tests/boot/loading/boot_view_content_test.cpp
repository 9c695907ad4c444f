#include "boot/loading/BootViewContent.h"
#include "foundation/fibers/fiber.h"

#include <gtest/gtest.h>

namespace {
struct Document : IUserSettingsGetter<BootViewContentPersistableState> {
    std::shared_ptr<BootViewContentPersistableState> Get() const override { return state; }
    std::shared_ptr<BootViewContentPersistableState> state =
        std::make_shared<BootViewContentPersistableState>();
};

struct AnyScene : ICutsceneLoader {
    Routine LoadCutsceneAsset(std::string id,
                              EnumeratorResult<std::shared_ptr<CutsceneAsset>> result) override {
        result.value = std::make_shared<CutsceneAsset>(id);
        co_return;
    }
};
}  // namespace

TEST(BootViewContent, IsChosenByAnActionOfTheStory) {
    Document document;
    AnyScene scenes;
    BootViewContentController content(document, scenes);
    ActionLogicRegistry actions;
    const SetBootViewCutsceneActionLogic logic(content, actions);
    const auto load = [&] {
        EnumeratorResult<std::shared_ptr<CutsceneAsset>> scene;
        Fiber(content.LoadBootCharacterCutscene(scene), FiberBucket::Manual).StepUntilTerminated();
        return scene.value ? scene.value->id : "none";
    };
    EXPECT_EQ(load(), "none");

    SetBootViewCutsceneActionData choice;
    choice.cutsceneId = "Ferry";
    Fiber(actions.Find(choice)->RunAny(choice, false), FiberBucket::Manual).StepUntilTerminated();
    EXPECT_EQ(load(), "Ferry");
}

TEST(BootViewContent, OfThisDeviceOutlivesAMerge) {
    BootViewContentPersistableState state;
    state.MergeFromOther({"Ferry"}, nullptr);
    state.MergeFromOther({"Lighthouse"}, nullptr);
    EXPECT_EQ(state.bootViewCutsceneId, "Ferry");
}
