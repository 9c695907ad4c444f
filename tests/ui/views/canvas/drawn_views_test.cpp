/*
 * Draws stacked views into an off-screen window and reads single pixels back to tell which view
 * lies on top. Strips of known heights overlap, so one column of the window shows several levels
 * of the stack at once. The pictures are opened before the first frame is drawn.
 */
#include "canvas_views.h"
#include "engine/canvas/image.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"

namespace {
constexpr int size = 64;

struct DrawnViewsTest : CanvasViewsTest {
    DrawnViewsTest() {
        EXPECT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
        screenSize = {size, size};
    }

    // Heights count from the bottom here and from the top in the window, so y 2 reads row 61. The
    // mask drops the top byte; red is the lowest, hence 0x0000FF.
    std::uint32_t PixelAt(int x, int y) {
        renderer.StartFrame();
        DrawCameras();
        renderer.FinishFrame();
        return window.Read().At(x, size - 1 - y) & 0xFFFFFF;
    }

    // Shows a view with a strip of colour, between these heights in pixels from the bottom.
    TestView& ShowStrip(const char* colour, int from, int to) {
        // One pixel is 1920 / 64 = 30 units, so a strip from 40 to 44 gets bottom 1200 and height
        // 120.
        const auto part = [](int pixels) { return std::to_string(pixels * 1920 / size); };
        return Show("children: { Strip: { place: { bottom: " + part(from) + ", height: " +
                    part(to - from) + " }, Image: { colour: \"" + colour + "\" } } }");
    }

    Window window{"Test", size, size, WindowPlace::OffScreen};
    Renderer renderer;
};
}  // namespace

TEST_F(DrawnViewsTest, AreSortedEvenIfTheyShareALayer) {
    TestView& ground = ShowStrip("FF0000FF", 0, size);
    EXPECT_EQ(PixelAt(32, 2), 0x0000FFu);
    TestView& late = ShowStrip("00FF00FF", 0, 32);
    // Nodes that are added after the views were sorted are visible too.
    late.Owner().AddChild("Late").Add<Image>().colour = {0, 0, 1, 1};
    EXPECT_EQ(PixelAt(32, 60), 0xFF0000u);
    framework.viewPresentation.CloseAndDestroyView(late, Animate::No);
    EXPECT_EQ(PixelAt(32, 2), 0x0000FFu);

    for (int i = 0; i < 11; ++i) ShowStrip("808080FF", 40, 44);
    TestView& high = ShowStrip("00FF00FF", 0, 32);
    ShowStrip("0000FFFF", 0, 16);
    // Height 8 lies under ground, green and blue, 24 under ground and green, 42 under ground and
    // grey.
    EXPECT_EQ(PixelAt(32, 8), 0xFF0000u);
    EXPECT_EQ(PixelAt(32, 24), 0x00FF00u);
    EXPECT_EQ(PixelAt(32, 42), 0x808080u);
    stack.MoveViewToTop(high);
    EXPECT_EQ(PixelAt(32, 8), 0x00FF00u);

    framework.viewPresentation.CloseAndDestroyView(ground, Animate::No);
    EXPECT_EQ(PixelAt(32, 60), 0u);  // nothing of the view is left
}
