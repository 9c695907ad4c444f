#include "mainflow/backkey/IBackButtonEvents.h"
#include "mainflow/stress/StressTest.h"
#include "mainflow/stress/StressTestCheats.h"
#include "minigames/frame/given_slots.h"
#include "minigames/nightmares/GivenDreams.h"
#include "ui/views/canvas/canvas_views.h"

namespace {
struct SewingView : TestView {};
struct LaterSewingView : SewingView {};

struct SewingHandler : StressTestViewHandler<SewingView> {
    explicit SewingHandler(std::string word) : word(std::move(word)) {}
    Routine Handle(Ref<SewingView>) override {
        AddToLog(word);
        co_return;
    }
    std::string word;
};

struct StressTesterTest : CanvasViewsTest, ITutorialBlockerRegistry {
    StressTesterTest() {
        static const bool registered = [] {
            RegisterComponent<SewingView>("SewingView");
            RegisterComponent<LaterSewingView>("LaterSewingView");
            return true;
        }();
        EXPECT_TRUE(registered);
    }
    ~StressTesterTest() override { tester.Stop(); }
    void RegisterTutorialBlocker(ITutorialBlocker& blocker) override {
        AddToLog(blocker.ShouldBlockTutorials() ? "blocked" : "free");
    }

    // Runs a frame for each second of game time.
    std::string RunFor(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            frameClock.step = 1;
            frameClock.time += 1;
            Frame();
        }
        return TakeLog();
    }

    IBackButtonEvents backButton;
    const Connection pressed = backButton.BackButtonClicked.Connect([] { AddToLog("back"); });
    GivenSlots minigames;
    GivenDreams videos;
    StressTestCheats cheats{minigames, videos, *this};
    StressTest tester{stack, framework.viewPresentation, backButton, cheats};
    const Connection hangs =
        tester.HangDetected.Connect([](const std::string& what) { AddToLog(what); });
};
}  // namespace

TEST_F(StressTesterTest, FindsExitButtonsByTheEndOfTheirNames) {
    const std::pair<const char*, const char*> cases[] = {
        {"ExitButtonRow: {}, Panel: { active: false, children: { closeEXITBUTTON: {} } }",
         "closeEXITBUTTON"},
        {"MyExitButtons: {}, ExitButtonRow: {}", "MyExitButtons"},
        {"Close: {}", ""},
    };
    for (const auto& [children, found] : cases) {
        const Node* const exit =
            FindExitButton(Create(std::string("children: {") + children + "}").Root());
        EXPECT_EQ(exit ? exit->name : "", found);
    }
}

TEST_F(StressTesterTest, ClosesUnknownViewsByButtonOrBackKey) {
    Show("children: { ExitButton: { Button: { click: \"Close\" } } }", "Known");
    Show("", "Unknown");
    tester.Run();
    EXPECT_EQ(frameClock.scale, 3);
    EXPECT_EQ(RunFor(4), "blocked back");
    TestView::presentation->CloseAndDestroyView(*stack.TopView(), Animate::No);
    RunFor(10);
    EXPECT_EQ(stack.Count(), 0);
    tester.Run();
    EXPECT_EQ(TakeLog(), "") << "the cheats are applied once";
    tester.Stop();
    EXPECT_EQ(frameClock.scale, 1);
}

TEST_F(StressTesterTest, AsksTheLastHandlerOfExactlyThisClass) {
    tester.AddViewHandler(std::make_unique<SewingHandler>("first"));
    tester.AddViewHandler(std::make_unique<SewingHandler>("second"));
    files["Sewing"] = "{ place: {}, Canvas: {}, SewingView: {} }";
    files["Later"] = "{ place: {}, Canvas: {}, LaterSewingView: {} }";
    for (const auto& [path, said] : {std::pair("Sewing", "second"), {"Later", "back"}}) {
        Node& root = *templates.Copy(path, tree.CurrentScene());
        framework.viewPresentation.ShowView(*root.Find<IView>());
        tester.Run();
        TakeLog();
        EXPECT_TRUE(RunFor(3).starts_with(said)) << path;
    }
}

TEST_F(StressTesterTest, ReportsViewsThatStayForAMinute) {
    Show("", "Stubborn");
    tester.Run();
    EXPECT_EQ(RunFor(58).find("Stubborn"), std::string::npos);
    EXPECT_NE(RunFor(5).find("Stubborn has been on top for a minute, and nothing moves"),
              std::string::npos);
}
