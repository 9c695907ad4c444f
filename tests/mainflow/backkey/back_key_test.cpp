#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/canvas/button.h"
#include "engine/canvas/groups.h"
#include "mainflow/backkey/BackButtonSystem.h"
#include "mainflow/backkey/UIVisibilityToggler.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterBackKeyClasses();

namespace {
struct Bell : Component {
    void Actions(ActionList& a) override {
        a("Ring", [this] { AddToLog(Owner().name); });
    }
};

struct BackKeyTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterBackKeyClasses();
        RegisterComponent<Bell>("Bell");
    }

    std::string PressBack() {
        for (int i = 0; i < 5; ++i) Frame();  // until the views are open
        input.PressKey(Key::Escape);
        for (int i = 0; i < 3; ++i) Frame();  // the key is held down
        input.PressKey(Key::Escape, false);
        Frame();
        return TakeLog();
    }

    BackButtonSystem backKey{stack};
};
}  // namespace

TEST_F(BackKeyTest, PressesTheButtonsOfTheTopView) {
    const std::string triggers = R"(Bell: {}, children: {
        First: { Button: { click: "Ring" }, BackButtonTrigger: {} },
        Second: { Button: { click: "Ring" }, BackButtonTrigger: { method: "Ring" } },
        Off: { active: false, Button: { click: "Ring" }, BackButtonTrigger: {} },
        Silent: { BackButtonTrigger: {} },
        Bubble: { active: false, BackButtonTrigger: { isInFront: true } } })";
    EXPECT_EQ(PressBack(), "");
    TestView& low = Show(triggers, "low");
    EXPECT_EQ(PressBack(), "low low");
    CanvasGroup& touches = low.Root().Add<CanvasGroup>();
    touches.touch = false;
    EXPECT_EQ(PressBack(), "") << "a view that can't be touched gets no key";
    touches.touch = true;
    TestView& high = Show(triggers, "high");
    EXPECT_EQ(PressBack(), "high high");
    TestView& veil = Show("DisableViewBlocking: {}", "veil");
    EXPECT_EQ(PressBack(), "high high");
    framework.viewPresentation.CloseAndDestroyView(veil, Animate::No);
    stack.FindLayer(high)->SetInputEnabled(false);
    EXPECT_EQ(PressBack(), "");
    framework.viewPresentation.CloseAndDestroyView(high, Animate::No);
    const Connection other = backKey.BackButtonClicked.Connect([] { AddToLog("other"); });
    EXPECT_EQ(PressBack(), "low low other");
    low.Root().FindNodes("Bubble")[0]->SetActive(true);
    EXPECT_EQ(PressBack(), "other") << "the key only closes the bubble";

    const UIVisibilityToggler views(stack);
    for (const bool visible : {false, true}) {
        views.SetVisible(visible);
        EXPECT_EQ(stack.FindLayer(low)->GetCamera()->VellumCamera()->Enabled(), visible);
    }
}

TEST_F(BackKeyTest, ButtonsMayWaitForThePlayerToComeBack) {
    struct : IApplicationLifeCycleEvents {
        void BootWasCompleted() override {}
        bool DidCompleteBootstrappingPreviousSession() const override { return true; }
    } life;
    const ForegroundTriggeringSystem triggering(life);
    Show("Bell: {}, Button: { click: \"Ring\" }, ForegroundButtonTrigger: { targetButton: \".\" }",
         "covered");
    Show("Image: {}");
    life.ApplicationWillEnterForeground.Raise();
    EXPECT_EQ(TakeLog(), "covered");
}
