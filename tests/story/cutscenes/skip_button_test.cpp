#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "story/cutscenes/SkipButton.h"
#include "test_actions.h"

#include <gtest/gtest.h>

void RegisterLifecycleClasses();

namespace {
struct SkipConfig : IConfigGetter<SkipButtonConfig> {
    std::shared_ptr<SkipButtonConfig> config = std::make_shared<SkipButtonConfig>();
    std::shared_ptr<const SkipButtonConfig> Get() const override { return config; }
};

class SkipButtons : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterTestActions();
        static const bool registered = (RegisterLifecycleClasses(), true);
        ASSERT_TRUE(registered);
    }
    SkipButtons() { stage.system.logicRegistry.Register(toggle); }
    ~SkipButtons() override { tree.Close(); }

    Node& Add() { return *templates.Copy("Skip", tree.CurrentScene()); }
    static std::string Look(const Node& button) {
        return std::string(button.ActiveSelf() ? "on" : "off") +
               (button.Children()[0]->ActiveSelf() ? "" : ", empty");
    }

    NodeTree tree;
    Templates templates{[](const std::string&) -> std::expected<std::string, std::string> {
        return Quoted(
            "{ LifecycleBroadcaster: {}, SkipButton: { buttonPivot: 'Look' }, "
            "children: { Look: {} } }");
    }};
    TestStage stage;
    SkipButtonModel model;
    SkipButtonHandler handler{stage.system.skipController, model, stage.system.events};
    SkipConfig config;
    ToggleSkipButtonActionLogic toggle{model, config};
};
}  // namespace

TEST_F(SkipButtons, OnlyTheNewestOneShowsAndWorks) {
    SkipController& skips = stage.system.skipController;
    int asked = 0;
    const Connection skipped = skips.OnSkip.Connect([&asked] { ++asked; });
    Node &first = Add(), &second = Add();
    tree.Update();
    const auto press = [](Node& button) { button.Find<SkipButton>()->SkipClicked.Raise(); };
    EXPECT_EQ(Look(second), "off, empty");
    model.SetSkipButtonEnabled(true);
    press(second);
    EXPECT_EQ(asked, 0);
    skips.SetSkipEnabled(true);
    EXPECT_EQ(Look(first) + " " + Look(second), "off on");
    press(second);
    EXPECT_EQ(asked, 1);
    second.Destroy();
    tree.DeleteDestroyed();
    EXPECT_EQ(Look(first), "on");
}

TEST_F(SkipButtons, AreVisibleAgainInTheNextScene) {
    Node& button = Add();
    tree.Update();
    const auto play = [this](const char* records) {
        Fiber(
            stage.Scene(Quoted(std::string("{ groups: [{ actions: [") + records + "] }] }"))->Run(),
            FiberBucket::Manual)
            .StepUntilTerminated();
    };
    play("{ _type_: 'ToggleSkipButton' }");
    EXPECT_EQ(Look(button), "off, empty");
    play("");
    EXPECT_EQ(Look(button), "off");
    config.config->CutsceneToggleSkipButtonEnabled = false;
    play("{ _type_: 'ToggleSkipButton' }");
    EXPECT_EQ(Look(button), "off");
}
