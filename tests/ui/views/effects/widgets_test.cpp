/*
 * Tests widgets and helpers that size, place, scroll and fade nodes. The layout tests set
 * rectangles, run a frame and compare the result with numbers that follow from the template. The
 * fade tests step their fibers by hand instead, with a clock step of half a second, so that each
 * value written can be checked.
 */
#include "effects.h"
#include "engine/canvas/image.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/text.h"
#include "engine/node/layout_groups.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/effects/IMGUIUtility.h"
#include "ui/views/effects/UIFadeUtility.h"
#include "ui/views/widgets/WidgetProgressBar.h"
#include "ui/views/widgets/layout/LayoutUtility.h"
#include "ui/views/widgets/layout/ScrollRectFocusHelper.h"

#include <cmath>

using ProgressBarTest = EffectsTest;

TEST_F(ProgressBarTest, ShowsItsProgressSoftlyAndNeverGoesTooFar) {
    Node& top = Show(R"({ place: { width: 400 }, WidgetProgressBar: { clip: "Clip", animate: true },
        children: { Clip: { place: { left: 10, right: 10 }, Clip: { margins: 3 } } } })");
    WidgetProgressBar& bar = *top.Find<WidgetProgressBar>();
    const Clip& clip = *top.FindBelow<Clip>();
    Frame();
    // The clip is 400 - 10 - 10 = 380 wide, so a right margin of 380 hides all of it; the other
    // sides keep their 3.
    EXPECT_EQ(clip.margins, Margins(3, 3, 380, 3));  // empty from the first frame on

    bar.SetProgress(0.2f);
    float before = 0;
    // The limit stops the loop if the bar doesn't arrive. Until then it must rise in each frame
    // and not pass its goal, and it has to end on exactly 0.2 rather than merely come close.
    for (int i = 0; i < 500 && !bar.IsVisuallyInSync(); ++i) {
        Frame();
        EXPECT_GT(bar.VisibleProgress(), before);
        EXPECT_LE(bar.VisibleProgress(), 0.2f);
        before = bar.VisibleProgress();
    }
    EXPECT_EQ(bar.VisibleProgress(), 0.2f);
    bar.SetProgress(1);
    Frame();
    // This frame covers nine tenths of the way that is left: 0.2 + 0.9 × 0.8 = 0.92.
    EXPECT_NEAR(bar.VisibleProgress(), 0.92f, 0.01f);

    bar.animateProgress = false;
    bar.SetProgress(0.5f);
    // Without animation the value holds at once, before a frame has passed.
    EXPECT_TRUE(bar.IsVisuallyInSync());
    top.GetRectangle().SetSize({220, 50});
    Frame();
    // The clip is now 220 - 20 = 200 wide and half of it is hidden, so a new size is taken up
    // without a new progress.
    EXPECT_EQ(clip.margins.right, 100);
}

// ---------------------------------------------------------------- sizes and places
using WidgetsTest = EffectsTest;

TEST_F(WidgetsTest, FollowTheSizeOfOthers) {
    Node& top = Show(R"({ children: {
        Text: { place: { left: 100, width: 600, top: 0, height: 200 }, Text: { text: "A few words", size: 40, across: "start" } },
        Frame: { place: { left: 0, width: 10, height: 10 }, CopyRectSize: { source: "Text", margin: "20 30" } },
        Beside: { WidgetBoundsAligner: { to: "Text", alignment: "1 0" } },
        World: { WidgetBoundsAligner: { to: "Text", alignment: "0 1", local: false } },
    } })");
    Frame();
    // The size of the source plus the margin: 600 + 20 and 200 + 30.
    EXPECT_EQ(top.FindNode("Frame")->GetRectangle().Size(), Vector2(620, 230));
    Node& text = *top.FindNode("Text");
    // The aligners go by the words as they are set, not by the rectangle of 600 × 200, so the
    // expected distance is measured from the same text and style.
    const Vector2 words = typesetter.Set("A few words", text.Find<Text>()->Style())->Size();
    EXPECT_LT(Length(top.FindNode("Beside")->WorldPosition() - text.WorldPosition() -
                     Vector3(words.x, 0)),
              0.01f);
    EXPECT_LT(
        Length(top.FindNode("World")->WorldPosition() - text.WorldPosition() - Vector3(0, words.y)),
        0.01f);
}

namespace {
struct Measured : Component, IMeasured {
    Sizes Measure(int axis) override {
        // Logs one axis alone, so that a node which is measured once for its width appears once.
        if (!axis) asked += Owner().name;
        return {10, 10, 0};
    }
    static inline std::string asked;
};
}  // namespace

TEST_F(WidgetsTest, LayoutIsForcedFromTheDeepestNodesUpwards) {
    Node& top = Show(R"({ place: { width: "fit" }, Row: {}, children: {
        A: { place: { width: "fit" }, Row: {}, children: { B: { place: { width: "fit" } } } }, C: { place: { width: "fit" } } } })");
    for (const char* const path : {"A/B", "C"}) top.FindNode(path)->Add<Measured>();
    Frame();
    // The frame has measured the nodes too, and all of them write to the same string.
    Measured::asked.clear();
    LayoutUtility::ForceUpdateLayout(top);
    // B lies a level deeper than C and comes first, and neither is measured twice.
    EXPECT_EQ(Measured::asked, "BC");
    EXPECT_EQ(LayoutUtility::GetTransformDepth(*top.FindNode("A/B")),
              LayoutUtility::GetTransformDepth(top) + 2);
}

TEST_F(WidgetsTest, RowsSpreadOutWhereThereIsRoom) {
    Node& top = Show(
        R"({ place: { width: 450 }, Row: {}, DynamicValuesForLayoutGroup: { line: ".", measured: ".",
        small: { size: 300, spacing: 10, margin: 20 }, preferred: { size: 600, spacing: 40, margin: "50 50 49 20" } } })");
    const Row& row = *top.Find<Row>();
    const struct {
        float width, spacing;
        Margins margin;
    } cases[] = {
        {450, 25, {35, 35, 34, 20}}, {200, 10, {20, 20, 20, 20}}, {1000, 40, {50, 50, 49, 20}}};
    // Width 450 is halfway from 300 to 600, so spacing is halfway from 10 to 40, which is 25. The
    // margin between 20 and 49 is 34.5 and is cut to 34. Widths outside the range take the nearer
    // set of values unchanged.
    for (const auto& c : cases) {
        top.GetRectangle().SetSize({c.width, 100});
        Frame();
        EXPECT_EQ(row.Spacing(), c.spacing) << c.width;
        EXPECT_EQ(row.Margin(), c.margin) << c.width;
    }
}

TEST_F(WidgetsTest, ListsScrollAPointToTheMiddle) {
    Node& top = Show(
        R"({ place: { width: 400, height: 400 }, ScrollView: { content: "Rows", across: true }, children: {
        Rows: { place: { left: 0, top: 0, width: 1000, height: 300, pivot: [0, 1] }, children: { Item: { place: { left: 600, width: 100, height: 50 } } } } } })");
    ScrollView& list = *top.Find<ScrollView>();
    const struct {
        float point, place;
    } cases[] = {{500, 0.5f}, {100, 0}, {950, 1}};
    // The list can move by 1000 - 400 = 600. To centre a point, half the view is taken off first:
    // (500 - 200) / 600 = 0.5. Point 100 would give less than 0 and 950 more than 1, so they stop
    // at the ends.
    for (const auto& c : cases) {
        ScrollRectFocusHelper::FocusAtPoint(list, {c.point, 150});
        // The height fits, so the list only scrolls sideways.
        EXPECT_EQ(list.ScrollPosition(), Vector2(c.place, 1)) << c.point;
    }
    Node& item = *top.FindNode("Rows/Item");
    // The item's middle is at 650, which needs (650 - 200) / 600 = 0.75. That lies within the
    // range, so the item can really reach the centre.
    ScrollRectFocusHelper::FocusOnItem(list, item);
    EXPECT_LT(fabsf(item.WorldPosition().x - top.WorldPosition().x), 0.01f);
}

TEST_F(WidgetsTest, PanelsDrawOnceAFrame) {
    int drawn = 0;
    const Connection kept = IMGUIUtility::Instance().OnGUIHandler.Connect([&] { ++drawn; });
    Frame();
    EXPECT_EQ(drawn, 1);
    IMGUIUtility::Instance().Owner().Destroy();
    // Asking again after the old instance was destroyed gives one without the old listener, so the
    // count stays at 1.
    IMGUIUtility::Instance();
    Frame();
    EXPECT_EQ(drawn, 1);
}

// ---------------------------------------------------------------- fades
TEST_F(WidgetsTest, FadesWriteAtOnceAndEndInTheirLastStep) {
    frameClock.step = 0.5f;
    CanvasGroup& group = screen.Add<CanvasGroup>();
    Image& image = screen.AddChild("Image").Add<Image>();
    image.colour = {1, 0.5f, 0, 1};
    // This curve ends at 0.5, which tells the two fades apart: the image stops where the curve
    // does, at 0.5, while the group goes from 0.75 straight to its target of 0.
    const Curve half = Curve::Linear(0, 0, 1, 0.5f);
    Fiber alpha(FiberBucket::Manual), canvas(FiberBucket::Manual);
    alpha.Start(UIFadeUtility::FadeAlpha(image, 0, 1, 1, half));
    canvas.Start(UIFadeUtility::FadeCanvasGroup(group, 1, 0, 1, half));
    for (const auto [imageAlpha, groupAlpha] :
         {std::pair(0.0f, 1.0f), {0.25f, 0.75f}, {0.5f, 0.0f}}) {
        // Tested before each step, so the fade must still be running before its last value is
        // written and be over right after it.
        EXPECT_FALSE(alpha.IsTerminated());
        alpha.Step();
        canvas.Step();
        EXPECT_EQ(image.colour, Colour(1, 0.5f, 0, imageAlpha));
        EXPECT_EQ(group.alpha, groupAlpha);
    }
    EXPECT_TRUE(alpha.IsTerminated() && canvas.IsTerminated());

    alpha.Start(UIFadeUtility::FadeAlpha(image, 0, 1, 1));
    alpha.Step();
    // The fade still has time to run when its image goes, so the next step has to notice that and
    // end.
    image.Owner().Destroy();
    alpha.Step();
    EXPECT_TRUE(alpha.IsTerminated());  // without an exception
}
