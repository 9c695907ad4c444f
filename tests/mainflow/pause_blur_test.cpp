/*
 * Checks that the blurred picture of the place is drawn once, shared by the widgets that show it
 * and redone when the screen size changes. The game stays paused as long as one of them is left.
 * The tests add widgets to the scene, let frames pass and count the draws of the place's camera.
 */
#include "engine/draw/texture.h"
#include "mainflow/PauseBlur.h"
#include "story/cameras/RenderLayers.h"
#include "story/cameras/moves/PlaceWithCamera.h"
#include "story/cutscenes/PauseController.h"

namespace {
struct PauseBlurTest : PlaceWithCamera {
    PauseBlurWidget& Widget(bool generates = true) {
        // The node is filled in before it joins the scene, so the controller never meets a widget
        // without its image or flag.
        auto node = std::make_unique<Node>("Blurred");
        auto& widget = node->Add<PauseBlurWidget>();
        widget.image = node->Add<TextureImage>();
        widget.generateNewImage = generates;
        return *tree.CurrentScene().Add(std::move(node)).Find<PauseBlurWidget>();
    }
    // How often the place has been drawn since the last call.
    int Drawn() { return std::exchange(drawn, 0); }

    int drawn = 0;
    // Only draws of the place's camera into a target count; its normal draws to the screen have
    // none.
    const Connection drawing = Camera::Drawn.Connect(
        [this](const Camera& one) { drawn += one.target && &one == camera.TryGetCamera(); });
    PauseController pause;
    PauseBlurWidgetController blur{camera, pause, 5, 4};
};

TEST_F(PauseBlurTest, ThePlaceIsDrawnOnceAndPausedWhileItIsSeen) {
    PauseBlurWidget& first = Widget();
    EXPECT_TRUE(pause.IsPaused());
    Frames(20);
    EXPECT_EQ(Drawn(), 1);
    const auto picture = first.image->texture;
    EXPECT_EQ(picture->Width(), 125);
    EXPECT_EQ(picture->Height(), 250);

    PauseBlurWidget& second = Widget(false);
    EXPECT_EQ(second.image->texture, picture);
    first.Owner().Destroy();
    Frames(3);
    EXPECT_TRUE(pause.IsPaused());
    EXPECT_EQ(Drawn(), 0);

    screenSize = {1000, 400};
    Frames(10);
    EXPECT_EQ(Drawn(), 1);
    // The picture is a quarter as wide as the screen: 1000 / 4 = 250.
    EXPECT_EQ(second.image->texture->Width(), 250);
    second.Owner().Destroy();
    EXPECT_FALSE(pause.IsPaused());
    // The camera is as it was before.
    EXPECT_EQ(camera.TryGetCamera()->target, nullptr);
    EXPECT_EQ(camera.TryGetCamera()->layers, 1u | 1u << RenderLayers::Characters);
}

TEST_F(PauseBlurTest, APictureCanBeMadeInAdvance) {
    EXPECT_EQ(Widget(false).image->texture, nullptr);
    blur.GeneratePauseImage(ExcludeCharacter::No);
    Frames(10);
    EXPECT_EQ(Drawn(), 1);
    // With the camera off, no new picture could be drawn, so a width of 125 shows that the one
    // made earlier is used.
    camera.SetActive(false);
    const PauseBlurWidget& later = Widget();
    Frames(3);
    EXPECT_EQ(later.image->texture->Width(), 125);
    EXPECT_EQ(Drawn(), 0);
}

TEST_F(PauseBlurTest, WithoutAPlaceThereIsAShade) {
    camera.SetActive(false);
    const PauseBlurWidget& widget = Widget();
    Frames(3);
    EXPECT_EQ(widget.image->texture->Width(), 1);
    EXPECT_EQ(Drawn(), 0);
}
}  // namespace
