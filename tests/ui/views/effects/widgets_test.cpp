#include "effects.h"
#include "ui/views/effects/WidgetProgressBar.h"

using ProgressBarTest = EffectsTest;

TEST_F(ProgressBarTest, ShowsItsProgressSoftlyAndNeverGoesTooFar) {
    Node& top = Show(R"({ place: { width: 400 }, WidgetProgressBar: { clip: "Clip", animate: true },
        children: { Clip: { place: { left: 10, right: 10 }, Clip: { margins: 3 } } } })");
    WidgetProgressBar& bar = *top.Find<WidgetProgressBar>();
    const Clip& clip = *top.FindBelow<Clip>();
    Frame();
    EXPECT_EQ(clip.margins, Margins(3, 3, 380, 3));  // empty from the first frame on

    bar.SetProgress(0.2f);
    float before = 0;
    for (int i = 0; i < 500 && !bar.IsVisuallyInSync(); ++i) {
        Frame();
        EXPECT_GT(bar.VisibleProgress(), before);
        EXPECT_LE(bar.VisibleProgress(), 0.2f);
        before = bar.VisibleProgress();
    }
    EXPECT_EQ(bar.VisibleProgress(), 0.2f);
    bar.SetProgress(1);
    Frame();
    EXPECT_NEAR(bar.VisibleProgress(), 0.92f, 0.01f);

    bar.animateProgress = false;
    bar.SetProgress(0.5f);
    EXPECT_TRUE(bar.IsVisuallyInSync());
    top.GetRectangle().SetSize({220, 50});
    Frame();
    EXPECT_EQ(clip.margins.right, 100);
}
