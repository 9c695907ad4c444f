#include "ui/views/canvas/canvas_views.h"
#include "ui/views/widgets/SimpleTooltipWidget.h"

namespace {
struct TooltipTest : CanvasViewsTest {
    TooltipTest() {
        shown = tooltip.Shown.Connect(
            [&](ISimpleTooltipWidget&) { AddToLog(bubble.Active() ? "too late" : "shown"); });
    }

    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    void Touch() {
        frameClock.unscaledTime += 1;  // so that it isn't a double click
        Press({100, 100});
    }

    // With steps of 0.05 s, each animation takes three frames, including the one in which it
    // starts.
    SimpleTooltipWidget& tooltip = Make();
    Node& bubble = tooltip.ContentRoot();
    Connection shown;

private:
    SimpleTooltipWidget& Make() {
        files["Tooltip"] =
            R"({ SimpleTooltipWidget: { shown: "Bubble", scaled: "Bubble", content: "Bubble",
            scaleIn: { keys: [{ value: 0.5 }, { time: 0.1, value: 1 }] },
            scaleOut: { keys: [{ value: 1 }, { time: 0.1 }] } }, children: { Bubble: {} } })";
        return *templates.Copy("Tooltip", tree.CurrentScene())->Find<SimpleTooltipWidget>();
    }
};
}  // namespace

TEST_F(TooltipTest, TheNextTouchClosesIt) {
    EXPECT_FALSE(bubble.Active());
    tooltip.Show();
    EXPECT_EQ(TakeLog(), "shown");
    EXPECT_TRUE(bubble.Active());
    EXPECT_EQ(bubble.scale.x, 0.5f);

    tooltip.Show();
    tooltip.Hide();
    Touch();
    Frames(10);
    Press({100, 100});
    Frames(10);
    EXPECT_EQ(TakeLog(), "")
        << "the first touch came while it moved, the second was a double click";
    EXPECT_EQ(bubble.scale.x, 1);

    Touch();
    Frames(2);
    EXPECT_LT(bubble.scale.x, 1);
    tooltip.Hide();
    EXPECT_EQ(bubble.scale.x, 1) << "it starts to close again";
    Frames(10);
    EXPECT_FALSE(bubble.Active());
    tooltip.Hide();
    EXPECT_FALSE(bubble.Active());
}
