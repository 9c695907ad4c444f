#include "../ToolkitScreen.h"
#include "engine/canvas/look.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/pages/texture_memory.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "engine/text/typesetter.h"
#include "ui/toolkit/labels/UILabel.h"

void RegisterToolkitLabelClasses();

namespace {
constexpr int width = 270, height = 480;  // a quarter as wide and high as the canvas

struct ToolkitDrawing : ToolkitScreen {
    ToolkitDrawing() {
        RegisterOnce({RegisterToolkitLabelClasses});
        screenSize = {width, height};
        typesetter.DrawInto(renderer.Letters());
        templates.FindData<Look>("look");
        Camera& camera = tree.CurrentScene().AddChild("Camera").Add<Camera>();
        screen.Find<Canvas>()->SetCamera(camera);
    }
    ~ToolkitDrawing() override { screenSize = {1080, 1920}; }

    Bitmap Draw() {
        Frame();
        renderer.StartFrame();
        typesetter.StartFrame();
        DrawCameras();
        renderer.FinishFrame();
        return window.Read();
    }

    Window window{"Toolkit", width, height, WindowPlace::OffScreen};
    Renderer renderer;
    Typesetter typesetter{CONTENT_FOLDER "/fonts"};
};

// The largest difference between a pixel in the upper half and the same one in the lower half, in
// any channel.
int DifferenceBetweenHalves(const Bitmap& image) {
    int most = 0;
    for (int y = 0; y < height / 2; ++y)
        for (int x = 0; x < width; ++x)
            for (int shift = 0; shift < 24; shift += 8)
                most = std::max(most, std::abs(int(image.At(x, y) >> shift & 255) -
                                               int(image.At(x, y + height / 2) >> shift & 255)));
    return most;
}
}  // namespace

TEST_F(ToolkitDrawing, LooksLikeACanvas) {
    Show(R"({ children: {
        Ground: { Image: { colour: "cream" } },
        Face: { place: { y: 480, width: 360, height: 132 }, Image: { picture: "button-primary" } },
        Text: { place: { x: 4, y: 700, width: 600, height: 60 }, Text: { text: "Hill", size: 40, heavy: 0.02, colour: "ink" } },
        Twins: { world: true, UIElement: { size: "1080 1920" }, children: {
            Face: { position: [0, -486], UIElement: { size: "384 160" }, UISprite: { atlas: "toolkit/Atlas", spriteName: "button-primary" } },
            Text: { like: "toolkit/Body", position: [4, -260], UIElement: { size: "600 60" }, text: "Hill" } } } } })");
    const Bitmap image = Draw();
    EXPECT_LE(DifferenceBetweenHalves(image), 16);
    EXPECT_GT(image.At(width / 2, height / 4) >> 8 & 255,
              (image.At(width / 2, height / 4) & 255) + 40u);  // the button is green
    EXPECT_LE(renderer.Counts().runs, 3);
}

TEST_F(ToolkitDrawing, WhatIsNearerLiesInFront) {
    const auto square = [](const char* name, const char* place, const char* colour) {
        return Format(
            R"({0}: {{ position: {1}, UIElement: {{ size: "200 200" }}, UIRoundedRect: {{ material: {{ colour: "{2}" }} }} }})",
            name, place, colour);
    };
    Node& top = Show(
        "{ children: { All: { world: true, UIElement: { size: \"10 10\" }, children: { " +
        square("Near", "[0, 0, -1]", "#FF0000") + ", " + square("Far", "[0, 0, 1]", "#00FF00") +
        ", " + square("Later", "[0, 0, 1]", "#0000FF") + " } } } }");
    EXPECT_EQ(Draw().At(width / 2, height / 2), 0xFF0000FF);
    top.FindNode("All/Near")->SetActive(false);
    EXPECT_EQ(Draw().At(width / 2, height / 2), 0xFFFF0000);
}

TEST_F(ToolkitDrawing, LeavesNothingBehind) {
    files["Sheet"] = R"({ world: true, children: {
        Seam: { like: "toolkit/Stitches" }, Title: { like: "toolkit/Title", text: "Help" } } })";
    std::size_t bytes = 0;
    std::uint64_t lastObject = 0, objects = 0;
    for (int i = 0; i < 50; ++i) {
        Node& panel = *templates.Copy("Sheet", screen);
        Draw();
        panel.Destroy();
        tree.DeleteDestroyed();
        const std::uint64_t now = Node().Number();
        if (i == 2) bytes = TextureMemory::All(), objects = now - lastObject;
        if (i > 2) EXPECT_EQ(now - lastObject, objects);
        lastObject = now;
    }
    Draw();
    EXPECT_EQ(TextureMemory::All(), bytes);
    EXPECT_EQ(screen.Children().size(), 0u);
}
