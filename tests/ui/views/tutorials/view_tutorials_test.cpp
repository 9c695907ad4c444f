#include "OpenedTutorials.h"
#include "engine/canvas/button.h"
#include "engine/canvas/image.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "ui/views/stack/GenericView.h"
#include "ui/views/tutorials/IHiddenItemsView.h"
#include "ui/views/tutorials/TutorialCompleteSteps.h"

#include <deque>

namespace {
struct ViewTutorialsTest : OpenedTutorials {
    // A screen with two buttons that can be pressed and one that can't. The name of the third
    // begins like that of the first.
    TestView& ShowShop() {
        TestView& shop = Show(R"(children: {
            Play: { place: { left: 0, bottom: 0, width: 400, height: 200 }, Image: {}, Button: {} },
            Shop: { place: { right: 0, top: 0, width: 400, height: 200 }, Image: {}, Button: {} },
            PlayLater: { Button: { enabled: false } } })",
                              "Shop");
        Frames(2);
        return shop;
    }
    static std::string Pressable(TestView& view) {
        std::string names;
        for (Button* const button : view.Owner().FindAllBelow<Button>())
            if (button->Enabled()) names += button->Owner().name + " ";
        return names;
    }
    static std::string Definition(const std::string& name, const std::string& more = "") {
        const std::string steps =
            "steps: [{ stepName: \"One\", viewName: \"Shop\","
            " tutorialStepContentName: \"PressPlay\" }], ";
        return "{ name: \"" + name + "\", persistId: \"" + name + "-id\", " +
               (more.contains("steps:") ? "" : steps) + more + " },";
    }

    ViewTutorialsTest() {
        files["PressPlay"] =
            "{ TutorialStepContent: {},"
            "  TutorialCompleteStepOnElement: { element: \"Play\" } }";
        files["PressAnything"] =
            "{ TutorialStepContent: {}, TutorialCompleteStepOnAnyPress: {},"
            "  TutorialCompleteStepOnElement: { element: \"Nowhere\" } }";
    }
};

struct Answer : ITutorialCondition {
    std::string_view Id() const override { return "Once"; }
    bool CanRun() override { return ++asked == 1; }
    int asked = 0;
};
}  // namespace

TEST_F(ViewTutorialsTest, FirstAllowedTutorialStarts) {
    Answer once;
    Open(Definition("Forbidden") + Definition("Seen") + Definition("Empty", "steps: []") +
         Definition("Disabled", "tutorialConditionId: \"ViewTutorials/DisableTutorial\"") +
         Definition("Unknown", "tutorialConditionId: \"Nobody has it\"") +
         Definition("Elsewhere", "steps: [{ viewName: \"Harbour\" }]") +
         Definition("Fits", "tutorialConditionId: \"Once\"") + Definition("Next"))
        .conditions.Add(once);
    configuration.BlacklistedTutorials = {"Forbidden", "Fits-id"};
    state->Get()->CompletedTutorials = {"Seen-id"};
    EXPECT_EQ(LookFor(), "");
    ShowShop();

    struct : ITutorialBlocker {
        bool ShouldBlockTutorials() override { return blocks; }
        bool blocks = true;
    } blocker;
    system->enabledState.RegisterTutorialBlocker(blocker);
    EXPECT_EQ(LookFor(), "");
    blocker.blocks = false;
    EXPECT_EQ(LookFor(), "Fits");
    EXPECT_EQ(LookFor(), "Fits");
    EXPECT_EQ(once.asked, 1);
}

TEST_F(ViewTutorialsTest, OnlyTheHighlightedButtonCanBePressed) {
    Open(Definition("Lesson", R"(persistBehaviour: "OnFinish", stepsFolderGuid: "Lessons", steps: [
        { stepName: "One", viewName: "Shop", tutorialStepContentName: "PressPlay" },
        { stepName: "Two", viewName: "Shop", tutorialStepContentName: "PressAnything" } ])"));
    TestView& shop = ShowShop();
    EXPECT_EQ(LookFor(), "Lesson");
    EXPECT_EQ(Pressable(shop), "Play ");
    EXPECT_EQ(stack.TopView()->Root().name, "TutorialOverlayView");
    Frames(2);
    Press({1000, 1900});  // on the other button
    Frames(3);
    EXPECT_EQ(analytics.Text(),
              "tutorialStarted TutorialName=Lesson FolderId=Lessons\n"
              "tutorialStep TutorialStepName=One ViewName=Shop StepAction=Started\n");

    int presses = 0;
    const Connection pressed =
        shop.Owner().FindNode("Play")->Find<Button>()->Clicked.Connect([&] { ++presses; });
    Press({100, 100});
    Frames(3);
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(analytics.Text(),
              "tutorialStep TutorialStepName=One ViewName=Shop StepAction=Ended\n"
              "tutorialStep TutorialStepName=Two ViewName=Shop StepAction=Started\n");
    Press({100, 100});  // too early, because the player can't have read the second step yet
    Frames(20);
    EXPECT_EQ(Seen(), "");

    Press({100, 100});  // ends the second step, but doesn't press the button
    Frames(4);
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(Seen(), "Lesson-id ");
    EXPECT_EQ(analytics.Text(),
              "tutorialStep TutorialStepName=Two ViewName=Shop StepAction=Ended\n"
              "tutorialEnded TutorialName=Lesson FolderId=Lessons\n");
    EXPECT_EQ(Pressable(shop), "Play Shop ");
    EXPECT_EQ(stack.TopView(), &shop);
    Press({100, 100});
    Frames(2);
    EXPECT_EQ(presses, 2);
    EXPECT_EQ(LookFor(), "");
}

// Any press ends this step. If it's on the button that the step points out, it also presses that.
TEST_F(ViewTutorialsTest, PressThatEndsAStepAlsoPressesItsButton) {
    files["PressPlay"] =
        "{ TutorialStepContent: {}, TutorialCompleteStepOnElement: { element: \"Play\" },"
        "  TutorialCompleteStepOnAnyPress: { shouldIgnoreInput: false } }";
    Open(Definition("Lesson", "persistBehaviour: \"Never\""));
    TestView& shop = ShowShop();
    int presses = 0;
    std::vector<Connection> pressed;
    for (const char* const name : {"Play", "Shop"})
        pressed.push_back(
            shop.Owner().FindNode(name)->Find<Button>()->Clicked.Connect([&] { ++presses; }));
    for (const Vector2 place : {Vector2(1000, 1900), Vector2(100, 100)}) {
        EXPECT_EQ(LookFor(), "Lesson");
        Frames(20);
        input.MovePointer(place);
        for (const bool down : {true, false}) {
            input.PressButton(PointerButton::Left, down);
            Frames(4);
        }
        EXPECT_EQ(stack.TopView(), &shop);
        EXPECT_EQ(presses, place.x == 100);
    }
}

TEST_F(ViewTutorialsTest, PersistBehaviourDecidesWhenTheyCountAsSeen) {
    Open(Definition("Never", "persistBehaviour: \"Never\"") +
         Definition("OnStart", "persistBehaviour: \"OnStart\"") +
         Definition("OnFinish", "persistBehaviour: \"OnFinish\"") +
         Definition("Strange", "persistBehaviour: \"OnFinish\", tutorialModelId: \"Unknown\""));
    ShowShop();
    std::string seen;
    for (const auto& definition : system->database.RegisteredTutorials()) {
        EXPECT_TRUE(system->tutorials.TryToRunTutorialDefinition(definition));
        seen += definition.name + ": " + Seen();
        Press({100, 100});
        Frames(4);
        seen += "then " + Seen() + "\n";
        state->Get()->CompletedTutorials.clear();
    }
    EXPECT_EQ(seen,
              "Never: then \n"
              "OnStart: OnStart-id then OnStart-id \n"
              "OnFinish: then OnFinish-id \n"
              "Strange: then \n");
}

TEST_F(ViewTutorialsTest, SeenOnOneDeviceIsSeenOnAll) {
    TutorialPersistableState own{{"a", "b"}};
    own.MergeFromOther({{"b", "c", ""}}, nullptr);
    EXPECT_EQ(own.CompletedTutorials, (std::vector<std::string>{"a", "b", "c"}));
}

TEST_F(ViewTutorialsTest, WithoutADatabaseNothingStarts) {
    ShowShop();
    for (const char* const broken : {"", "{ tutorialDefinitions: [{ nmae: 7 }] }"}) {
        if (*broken) files["TutorialsDatabase"] = broken;
        Templates fresh([&](const std::string&) -> std::expected<std::string, std::string> {
            if (*broken) return broken;
            return std::unexpected("no such file");
        });
        Open();
        EXPECT_EQ(LookFor(), "");
    }
}

TEST_F(ViewTutorialsTest, StepsThatCantBeShownArePassedOver) {
    files["Broken"] = "{ Nonsense: {} }";
    files["Other"] = "{ Image: {} }";
    Open(Definition("Lesson", R"(steps: [
        { stepName: "One", viewName: "Shop", tutorialStepContentName: "Missing" },
        { stepName: "Two", viewName: "Shop", tutorialStepContentName: "Broken" },
        { stepName: "Three", viewName: "Shop", tutorialStepContentName: "Other" },
        { stepName: "Four", viewName: "Shop", tutorialStepContentName: "PressPlay" } ])"));
    TestView& shop = ShowShop();
    EXPECT_EQ(LookFor(), "Lesson");
    EXPECT_EQ(Pressable(shop), "Play ");
}

// The step's view opens and closes again at once, so the step waits until it opens once more.
TEST_F(ViewTutorialsTest, AStepWaitsForItsView) {
    Open(Definition("Lesson", R"(steps: [
        { stepName: "One", viewName: "Shop", tutorialStepContentName: "PressPlay" },
        { stepName: "Two", viewName: "Quay", tutorialStepContentName: "PressPlay" } ])"));
    TestView& shop = ShowShop();
    LookFor();
    Press({100, 100});
    Frames(4);
    EXPECT_EQ(Pressable(shop), "Play Shop ");
    const std::string quay =
        "Bespoke: {}, children: { Play: { Button: {} }, Other: { Button: {} } }";
    TestView& first = Show(quay, "Quay");
    framework.viewPresentation.CloseAndDestroyView(first, Animate::Yes);
    Frames(8);
    EXPECT_EQ(stack.TopView(), &shop);
    TestView& second = Show(quay, "Quay");
    Frames(6);
    EXPECT_EQ(Pressable(second), "Play ");
}

// Otherwise no other tutorial could start until the view opens again.
TEST_F(ViewTutorialsTest, EndIfTheirViewClosesBeforeTheFirstStep) {
    Open(Definition("Lesson"));
    TestView& shop = Show("Bespoke: {}, children: { Play: { Button: {} } }", "Shop");
    EXPECT_EQ(LookFor(), "Lesson");
    framework.viewPresentation.CloseAndDestroyView(shop, Animate::Yes);
    Frames(8);
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_EQ(LookFor(), "");
    EXPECT_EQ(Seen(), "");
}

TEST_F(ViewTutorialsTest, EndWithTheirViewAndCountIfTheyWereDone) {
    Open(Definition("Lesson", "persistBehaviour: \"OnFinish\""));
    for (const char* const how : {"CloseAtOnce", "Press"}) {
        TestView& shop = Show(R"(children: {
            Play: { place: { left: 0, bottom: 0, width: 400, height: 200 }, Image: {},
                    Button: { click: "CloseAtOnce" } } })",
                              "Shop");
        Frames(2);
        EXPECT_EQ(LookFor(), "Lesson");
        if (std::string_view(how) == "Press")
            Press({100, 100});
        else
            shop.Owner().Call(how);
        Frames(4);
        EXPECT_EQ(stack.Count(), 0) << how;
        EXPECT_EQ(Seen(), *how == 'P' ? "Lesson-id " : "");
        EXPECT_EQ(LookFor(), "");
    }
}

// ---------------------------------------------------------------- the end of a step
TEST_F(ViewTutorialsTest, StepsEndAfterAnyOrAllConditions) {
    const auto frames = [this](const std::string& type, const std::string& conditions) {
        files[type] =
            "{ TutorialStepContent: { conditionType: \"" + type + "\" }, " + conditions + "}";
        const auto* const content =
            templates.Copy(type, tree.CurrentScene())->Find<TutorialStepContent>();
        Fiber waiting(FiberBucket::Manual);
        waiting.Start(content->WaitForStepCompletion(system->viewQuery));
        int steps = 1;
        while (waiting.Step()) ++steps;
        return steps;
    };
    Open("");
    frameClock.step = 0.125f;
    const std::string three =
        "TutorialCompleteStepOnTimeout: [{ waitTime: 0.5 }, { waitTime: 0.25 },"
        " { waitTime: 0.75 }]";
    EXPECT_EQ(frames("Any", three), 4) << "a frame after the shortest wait ends";
    EXPECT_EQ(frames("All", three), 7) << "as soon as the longest wait ends";
}

// ---------------------------------------------------------------- elements
// Pointers must also follow their element if the window changes its shape.
TEST_F(ViewTutorialsTest, PointersFollowTheirElement) {
    files["Point"] =
        R"({ TutorialStepContent: {}, TutorialCompleteStepWaitForElement: { element: "None" }, children: {
        Hand: { place: { width: 0, height: 0 }, TutorialElementFollower: { element: "Play" } },
        Hole: { place: { width: 0, height: 0 }, TutorialElementHighlight: { element: "Play", offset: "10 -5", sizeMultipliers: "2 1" } } } })";
    Open(Definition("Lesson", R"(steps: [
        { stepName: "One", viewName: "Shop", tutorialStepContentName: "Point" } ])"));
    TestView& shop = ShowShop();
    LookFor();
    Node& overlay = stack.TopView()->Root();
    const Node &hand = *overlay.FindNodes("Hand")[0], &hole = *overlay.FindNodes("Hole")[0];
    Node& play = *shop.Owner().FindNode("Play");
    const auto expectThere = [&] {
        Frames(2);
        const Rect area = play.GetRectangle().WorldArea();
        const float unit = shop.Owner().WorldScale().x;
        EXPECT_NEAR(hand.WorldPosition().x, area.Middle().x, 0.01f);
        EXPECT_NEAR(hand.WorldPosition().y, area.Middle().y, 0.01f);
        EXPECT_NEAR(hole.WorldPosition().x, area.Middle().x + 10 * unit, 0.01f);
        EXPECT_NEAR(hole.WorldPosition().y, area.Middle().y - 5 * unit, 0.01f);
        EXPECT_NEAR(hole.WorldScale().x, area.width * 2, 0.01f);
        EXPECT_NEAR(hole.WorldScale().y, area.height, 0.01f);
    };
    expectThere();
    screenSize = {1920, 1080};
    expectThere();
    play.position.x += 300;
    play.scale = {0.5f, 0.5f, 1};
    expectThere();
}

// The veil is black and the element white.
TEST_F(ViewTutorialsTest, VeilLeavesOutOnlyTheElement) {
    const Window window{"Test", 128, 128, WindowPlace::OffScreen};
    Renderer renderer;
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    files["Point"] =
        R"({ TutorialStepContent: {}, TutorialCompleteStepWaitForElement: { element: "None" }, children: {
        Hole: { place: { width: 0, height: 0 }, TutorialElementHighlight: { element: "Play" } } } })";
    Open(Definition("Lesson", R"(steps: [
        { stepName: "One", viewName: "Shop", tutorialStepContentName: "Point" } ])"));
    screenSize = {128, 128};
    Show(
        R"(children: { All: { Image: {} }, Play: { place: { left: 0, bottom: 0, width: 540, height: 480 } } })",
        "Shop");
    Frames(2);
    LookFor();
    const auto isFree = [&](int x, int y) {
        renderer.StartFrame();
        DrawCameras();
        renderer.FinishFrame();
        return (window.Read().At(x, 127 - y) & 0xFF) > 128;
    };
    // The element is 540 units wide and 480 units high.
    const struct {
        Vector2 screen;
        int right, top;
    } shapes[] = {{{128, 128}, 36, 32}, {{64, 128}, 35, 31}, {{128, 64}, 18, 16}};
    for (const auto& [screen, right, top] : shapes) {
        screenSize = screen;
        Frames(2);
        EXPECT_TRUE(isFree(right - 4, top - 4)) << screen.x;
        EXPECT_FALSE(isFree(right + 4, top - 4)) << screen.x;
        EXPECT_FALSE(isFree(right - 4, top + 4)) << screen.x;
    }
}

TEST_F(ViewTutorialsTest, PartsOfTheContentWaitUntilTheElementCanBeSeen) {
    files["Wait"] =
        R"({ TutorialStepContent: {}, TutorialCompleteStepWaitForElement: { element: "None" },
        TutorialElementWaitForTargetToBeVisible: [{ element: "Reward", objectToActivate: "Hand" }, { element: "Reward" }],
        children: { Hand: {} } })";
    Open(Definition("Lesson", R"(steps: [
        { stepName: "One", viewName: "Shop", tutorialStepContentName: "Wait" } ])"));
    TestView& shop = Show("children: { Reward: { Image: { colour: \"#FFFFFF00\" } } }", "Shop");
    Frames(2);
    LookFor();
    Node& hand = *stack.TopView()->Root().FindNodes("Hand")[0];
    Image& reward = *shop.Owner().FindNode("Reward")->Find<Image>();
    for (const auto& [alpha, isSeen] : {std::pair(0.5f, false), {0.6f, true}, {0.1f, true}}) {
        reward.colour.a = alpha;
        Frames(1);
        EXPECT_EQ(hand.Active(), isSeen) << alpha;
    }
}

namespace {
struct HiddenItems : GenericView, IHiddenItemsView {
    struct Obstacle : IHiddenItemsObstacle {
        explicit Obstacle(Button& button) : button(button) {}
        void SetTappable(bool) override { AddToLog(button.Owner().name); }
        Button& GetButton() const override { return button; }
        Button& button;
    };
    void DisableButtons() override { AddToLog("off"); }
    void EnableButtons() override { AddToLog("on"); }
    std::vector<IHiddenItemsObstacle*> FindObstaclesWithHiddenItemOfSize(int width,
                                                                         int height) override {
        if (width != 1 || height != 2) return {};
        for (Button* const button : Owner().FindAllBelow<Button>()) obstacles.emplace_back(*button);
        return {&obstacles[0], &obstacles[1]};
    }
    std::deque<Obstacle> obstacles;
};
}  // namespace

TEST_F(ViewTutorialsTest, ObstaclesAreRemovedOneAfterAnother) {
    RegisterComponent<HiddenItems>("HiddenItems");
    files["Search"] = R"({ TutorialStepContent: {}, children: { Hand: {} },
        TutorialCompleteStepOnHiddenItemFound: { element: "Box", hand: "Hand" } })";
    files["Items"] = R"({ place: {}, Canvas: {}, HiddenItems: {}, children: {
        Box: { place: { left: 0, bottom: 0, width: 200, height: 200 }, Image: {}, Button: {} },
        Sack: { place: { right: 0, bottom: 0, width: 200, height: 200 }, Image: {}, Button: {} } } })";
    Open(Definition("Lesson", R"(steps: [
        { stepName: "One", viewName: "Items", tutorialStepContentName: "Search" } ])"));
    auto& view = CreateView<HiddenItems>("Items");
    view.Owner().name = "Items";
    framework.viewPresentation.ShowView(view);
    Frames(2);
    LookFor();
    EXPECT_EQ(TakeLog(), "off Box");
    Press({1000, 100});  // the sack: ignored, because the box comes first
    Frames(2);
    Press({100, 100});
    Frames(2);
    EXPECT_EQ(TakeLog(), "Sack");
    Press({1000, 100});
    Frames(4);
    EXPECT_EQ(TakeLog(), "on");
    EXPECT_EQ(stack.TopView(), &view);
}
