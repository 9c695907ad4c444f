// Views that make room for the one that covers them.
#include "engine/canvas/graphic.h"
#include "registered.h"
#include "ui/toolkit/views/ViewAnimationAtStackChange.h"
#include "ui/views/canvas/canvas_views.h"

namespace {
struct Aside : Component, IViewAnimateAtStackChange {
    Routine AnimateIn() override { return Move("in"); }
    Routine AnimateOut() override { return Move("out"); }
    bool SupportsMultiplePerView() const override { return false; }
    // The pointer is used after the yield, when the caller has long returned, so it must point to
    // something lasting, such as the literals above.
    Routine Move(const char* way) {
        co_yield NextStep;
        AddToLog(Owner().name + "." + way);
    }
};

struct StackChange : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        RegisterToolkitOnce();
        static const bool registered = (RegisterComponent<Aside>("Aside"), true);
        (void)registered;
    }
    // Covers a view with another one, then closes the upper view. Returns how the lower view has
    // moved, and whether its veil was enabled while it was covered and after that.
    std::string Cover(const std::string& trigger) {
        TestView& below = Show(R"(Image: { colour: "#00000080" }, Veil: {}, Aside: {})", "Below");
        const Graphic& dimming = *below.Owner().Find<Graphic>();
        TestView& above = Show(trigger, "Above");
        for (int i = 0; i < 5; ++i) Frame();
        // This has to be read before the upper view is closed, as closing may enable the veil
        // again.
        std::string seen = dimming.Enabled() ? "dim " : "clear ";
        framework.viewPresentation.CloseAndDestroyView(above, Animate::No);
        for (int i = 0; i < 5; ++i) Frame();
        seen += dimming.Enabled() ? "dim" : "clear";
        framework.viewPresentation.CloseAndDestroyView(below, Animate::No);
        Frame();
        return TakeLog() + " | " + seen;
    }
    // Connects the stack's events with the views' animations for as long as the fixture lives.
    ViewAnimationAtStackChange moving{stack, framework.viewStackEvents};
};
}  // namespace

TEST_F(StackChange, CoveredViewsMoveAside) {
    // A covering view without a trigger leaves the lower one where it is, so nothing is logged.
    EXPECT_EQ(Cover("Group: {}"), " | dim dim");
    EXPECT_EQ(Cover("ViewStackAnimationTrigger: {}"), "Below.out Below.in | dim dim");
    EXPECT_EQ(Cover("ViewStackAnimationTrigger: { disableOtherBackfillQuads: true }"),
              "Below.out Below.in | clear dim");

    // Five frames now last 0.25 seconds, less than the delay of 1, so the lower view is closed
    // while its way back is still waiting.
    frameClock.step = 0.05f;
    EXPECT_EQ(
        Cover("ViewStackAnimationTrigger: {}, ViewStackDelayNextAnimateIn: { delayDuration: 1 }"),
        "Below.out | dim dim")
        << "it closes before it has moved back";
    // The clock passes the end of that delay. After it, views move back within the five frames
    // again, although the step is still short.
    frameClock.time += 1.1;
    EXPECT_EQ(Cover("ViewStackAnimationTrigger: {}"), "Below.out Below.in | dim dim");
}
