#include "curtains.h"
#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "story/cutscenes/CutsceneVariables.h"
#include "story/cutscenes/stage.h"
#include "story/transitions/BlackBars.h"
#include "story/transitions/TransitionActions.h"

#include <algorithm>

namespace {
Routine SayFor(std::string word, int frames) {
    AddToLog(word);
    for (; frames > 0; --frames) co_yield NextStep;
    AddToLog("/" + word);
}

struct LoggingCurtains : ITransitionController {
    Routine ShowTransitionView(TransitionViewType type, std::string text, std::string background,
                               Animate animate) override {
        return SayFor(Format("{0}:{1}:{2}:{3}", NameOfChoice(type), text, background, int(animate)),
                      1);
    }
    Routine ShowTransitionView(TransitionLocation, std::string, std::string, Animate) override {
        return {};
    }
    Routine RemoveTransitionView(TransitionViewType, Animate, MoveToFront) override { return {}; }
    Routine RemoveAllTransitionViewExcept(TransitionViewType, Animate) override { return {}; }
    Routine RemoveAllTransitionViews(Animate animate) override {
        return SayFor(Format("hide:{0}", int(animate)), 1);
    }
    bool HasActiveTransitionView() const override { return false; }
    bool IsAnimatingTransition() const override { return false; }
};

struct TransitionActionsTest : CurtainsTest {
    TransitionActionsTest() {
        scenes.system.logicRegistry.Register(show);
        scenes.system.logicRegistry.Register(hide);
        scenes.system.logicRegistry.Register(empty);
        scenes.system.logicRegistry.Register(blackBars);
        scenes.system.logicRegistry.Register(setVariable);
    }
    std::shared_ptr<Cutscene> Scene(const std::string& actions) const {
        return scenes.Scene("{ groups: [{ actions: [" + actions + "] }] }");
    }

    LoggingCurtains curtains;
    BlackBarsController bars{stack};
    CutsceneVariableController variables;
    ShowTransitionViewActionLogic show{curtains};
    HideTransitionViewActionLogic hide{curtains};
    EmptyTransitionActionLogic empty;
    BlackBarsActionLogic blackBars{bars};
    SetCutsceneVariableLogic setVariable{variables};
    SceneStage scenes;
};
}  // namespace

TEST_F(TransitionActionsTest, ScenesShowAndHideCurtains) {
    const struct {
        const char *record, *said;
        int frames;  // of 0.05 s
    } cases[] = {
        {R"({ _type_: "ShowTransition" })", "Logo:::1 /Logo:::1", 2},
        {R"({ _type_: "ShowTransition", type: 6, animate: false, customText: "Later", background: "cat" })",
         "Circles:Later:cat:0 /Circles:Later:cat:0", 2},
        {R"({ _type_: "HideTransition", type: "circles" })", "hide:1 /hide:1", 2},
        {R"({ _type_: "HideTransition", delay: 0.5, animate: false })", "hide:0 /hide:0", 12},
        {R"({ _type_: "EmptyTransition" })", "", 1}};
    for (const auto& [record, words, frames] : cases) {
        const auto scene = Scene(record);
        Fiber fiber(scene->Run());
        EXPECT_NEAR(Finish(fiber), frames, 1) << record;
        EXPECT_EQ(TakeLog(), words) << record;
    }
    EXPECT_FALSE(show.IsUserSkippable() || hide.IsUserSkippable());
}

TEST_F(TransitionActionsTest, BlackBarsEndWithTheirScene) {
    const std::string on = R"({ _type_: "BlackBarsActionData", parallel: true },)",
                      off = R"({ _type_: "BlackBarsActionData", sb: false },)",
                      wait = R"({ _type_: "WaitAction", duration: 1 },)";
    TestView& above = Show("");
    const auto count = [&] { return Shown("BlackBarsView"); };

    const auto twice = Scene(on + on + wait);
    Fiber first(twice->Run());
    for (int i = 0; i < 12; ++i) Frame();
    EXPECT_EQ(count(), 1);
    EXPECT_EQ(stack.TopView(), &above);

    // Another scene, which was cut short before it showed any bars, leaves these alone.
    const auto other = Scene(wait + on);
    Fiber second(other->Run());
    Frame();
    second.Terminate();
    EXPECT_EQ(count(), 1);

    Finish(first);
    EXPECT_EQ(count(), 0);

    // If a scene is cut short while its bars arrive, they're removed at once, and the next scene
    // can show bars again.
    Fiber third(twice->Run());
    Frame();
    EXPECT_EQ(count(), 1);
    third.Terminate();
    EXPECT_EQ(count(), 0);
    const auto complete = Scene(off + on + wait + off + wait);
    Fiber fourth(complete->Run());
    for (int i = 0; i < 15; ++i) Frame();
    EXPECT_EQ(count(), 1);
    for (int i = 0; i < 20; ++i) Frame();
    EXPECT_EQ(count(), 0);
    Finish(fourth);
}

TEST_F(TransitionActionsTest, VariablesUpdateAllNodesWithTheirId) {
    files["Greeting"] =
        R"({ place: {}, Text: {}, CutSceneVariableTextUpdater: { id: "greeting", value: "Hello", textField: "." } })";
    files["Mood"] =
        R"({ place: {}, Image: {}, CutSceneVariableImageColorUpdater: { id: "mood", value: "#0000FF", image: "." } })";
    const auto copy = [&](const char* path) { return templates.Copy(path, tree.CurrentScene()); };
    const auto set = [&](const char* id, const char* value) {
        const auto scene = Scene(Format(
            R"({ _type_: "SetCutsceneVariableActionData", variableId: "{0}", valueJson: "{1}" })",
            id, value));
        Fiber fiber(scene->Run());
        Finish(fiber);
    };
    EXPECT_EQ(variables.GetVariable("greeting"), nullptr);
    Node* const first = copy("Greeting");
    EXPECT_EQ(first->Find<Text>()->Get(), "Hello");
    first->Find<CutsceneVariable>()->SetStringValue("Nobody hears it");
    EXPECT_EQ(first->Find<Text>()->Get(), "Hello");
    EXPECT_EQ(copy("Greeting")->Find<Text>()->Get(), "Hello");
    set("greeting", "Ahoy");
    EXPECT_EQ(first->Find<Text>()->Get(), "Ahoy");
    first->Destroy();
    Frame();
    set("greeting", "Bye");
    EXPECT_EQ(copy("Greeting")->Find<Text>()->Get(), "Bye");

    Node* const mood = copy("Mood");
    EXPECT_EQ(mood->Find<Image>()->colour, Colour(0, 0, 1, 1));
    set("mood", "#FF000080");
    EXPECT_EQ(ToText(mood->Find<Image>()->colour), "FF000080");
    set("mood", "no colour");
    EXPECT_EQ(mood->Find<Image>()->colour, Colour());

    auto& number = *mood->Find<CutsceneVariable>();
    number.SetFloatValue(2.5f);
    EXPECT_EQ(number.FloatValue(), 2.5f);
    EXPECT_EQ(number.IntValue(), 0);
    number.SetColorValue({1, 0, 0, 1});
    EXPECT_EQ(number.RawValue(), "#FF0000FF");
}
