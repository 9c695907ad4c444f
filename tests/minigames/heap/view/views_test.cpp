#include "minigames/heap/view/TripleMatchViews.h"
#include "ui/views/canvas/canvas_views.h"

using namespace heap;

TEST(HeapClock, HasMinutesOnlyAboveSixtySeconds) {
    const std::pair<float, const char*> cases[] = {{125, "02:05"}, {61, "01:01"}, {60.2f, "01:01"},
                                                   {60, "60"},     {9, "09"},     {0.2f, "01"},
                                                   {0, "00"}};
    for (const auto& [seconds, text] : cases)
        EXPECT_EQ(TripleMatchGameView::TimeText(seconds), text);
}

struct HeapWidgetsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (!std::exchange(registered, true))
            RegisterComponent<LowOnSpaceWidget>("LowOnSpaceWidget");
    }
};

// If the warning has to turn back half-way, it does so from where it is.
TEST_F(HeapWidgetsTest, TheWarningUnfoldsAndFoldsSideways) {
    files["Warning"] = "{ LowOnSpaceWidget: { speed: 1 } }";
    Node& node = *templates.Copy("Warning", tree.AddScene("Scene"));
    LowOnSpaceWidget& widget = *node.Find<LowOnSpaceWidget>();
    const auto run = [&](int frames) {
        for (; frames > 0; --frames) Frame();
        return node.scale.x;
    };
    EXPECT_EQ(run(3), 0);
    widget.Show(true);
    const float half = run(5);
    EXPECT_GT(half, 0);
    EXPECT_LT(half, 1);
    widget.Show(true);
    EXPECT_GT(run(1), half);
    widget.Show(false);
    EXPECT_LT(run(2), half + 0.2f);
    EXPECT_EQ(run(20), 0);
}
