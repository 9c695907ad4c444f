// Compares a toolkit page with a canvas page. Both have 200 sprites and 50 labels, and are measured
// while nothing changes, and while all labels change.
#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/picture.h"
#include "engine/draw/window.h"
#include "engine/node/content_check.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "ratios.h"
#include "ui/toolkit/labels/UIDynamicFont.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/widgets/UISprite.h"

#include <epoxy/gl.h>
#include <stdexcept>

void RegisterRooms();

namespace {
constexpr int width = 540, height = 960, sprites = 200, labels = 50;
constexpr Vector2 spriteSize{120, 90}, labelSize{480, 50};

Vector2 PositionOfSprite(int i) { return {float(i % 8) * 130 - 455, float(i / 8) * 75 - 900}; }
Vector2 PositionOfLabel(int i) { return {i % 2 ? -260.0f : 260.0f, float(i / 2) * 75 - 900}; }
std::string TextOf(int i, int turn) {
    return "Line " + std::to_string(i) + " of turn " + std::to_string(turn);
}

struct Page {
    Page() {
        RegisterRooms();
        screenSize = {width, height};
        if (const auto opened = OpenPictures(CONTENT_FOLDER "/pictures"); !opened)
            throw std::runtime_error(opened.error());
        typesetter.DrawInto(renderer.Letters());
        Camera& camera = tree.CurrentScene().AddChild("Camera").Add<Camera>();
        camera.SetRootNode(canvas);
        canvas.AddRectangle();
        canvas.Add<Canvas>().SetCamera(camera);
    }
    ~Page() { tree.Close(); }

    void Frame() {
        tree.Update();
        tree.EndOfFrame();
        tree.LayOut();
        renderer.StartFrame();
        typesetter.StartFrame();
        DrawCameras();
        renderer.FinishFrame();
        std::uint32_t pixel = 0;  // reading a pixel waits for the whole frame
        glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    }

    Window window{"Toolkit", width, height, WindowPlace::OffScreen};
    Renderer renderer;
    Typesetter typesetter{CONTENT_FOLDER "/fonts"};
    Templates templates{ReadFilesBelow(CONTENT_FOLDER)};
    NodeTree tree;
    Node& canvas = tree.CurrentScene().AddChild("Canvas");
};

struct CanvasPage : Page {
    CanvasPage() {
        for (int i = 0; i < sprites; ++i)
            Add(PositionOfSprite(i), spriteSize).Add<Image>().picture = &GetPicture("row");
        for (int i = 0; i < labels; ++i) {
            texts.push_back(&Add(PositionOfLabel(i), labelSize).Add<Text>());
            texts.back()->SetStyle({.size = 40, .minSize = 28, .boldness = 0.02f, .wrap = false});
        }
    }

    Node& Add(Vector2 place, Vector2 size) {
        Node& node = canvas.AddChild("Part");
        Placement placement;
        placement.anchorLow = placement.anchorHigh = {0.5f, 0.5f};
        placement.position = place;
        placement.difference = size;
        node.GetRectangle().Write(placement);
        return node;
    }

    void Write(int i, std::string text) { texts[std::size_t(i)]->Set(std::move(text)); }
    std::vector<Text*> texts;
};

struct ToolkitPage : Page {
    ToolkitPage() {
        all->Add<UIElement>().SetSize({1080, 1920});
        for (int i = 0; i < sprites; ++i) {
            UISprite& sprite = Add(PositionOfSprite(i), spriteSize).Add<UISprite>();
            sprite.SetAtlas(templates.FindOriginal("toolkit/Atlas")->Find<UIAtlas>());
            sprite.SetSpriteName("row");
        }
        for (int i = 0; i < labels; ++i) {
            texts.push_back(&Add(PositionOfLabel(i), labelSize).Add<UILabel>());
            texts.back()->SetFont(templates.FindOriginal("toolkit/Font")->Find<UIFont>());
            texts.back()->SetTextHeight(40);
            texts.back()->SetColor({0, 0, 0, 1});
        }
    }

    Node& Add(Vector2 place, Vector2 size) {
        Node& node = all->AddChild("Part");
        node.position = Vector3(place);
        node.Add<UIElement>().SetSize(size);
        return node;
    }

    void Write(int i, std::string text) { texts[std::size_t(i)]->SetText(std::move(text)); }
    Node* all = &canvas.Add(std::make_unique<Node>("All"));
    std::vector<UILabel*> texts;
};

template <class AnyPage> void Show(benchmark::State& state, bool changes) {
    AnyPage page;
    const auto write = [&](int turn) {
        for (int i = 0; i < labels; ++i) page.Write(i, TextOf(i, turn));
    };
    write(0);
    page.Frame();
    page.Frame();
    for (int turn = 1; auto _ : state) {
        if (changes) write(turn++);
        page.Frame();
    }
}

void CanvasAtRest(benchmark::State& state) { Show<CanvasPage>(state, false); }
void ToolkitAtRest(benchmark::State& state) { Show<ToolkitPage>(state, false); }
void CanvasChanging(benchmark::State& state) { Show<CanvasPage>(state, true); }
void ToolkitChanging(benchmark::State& state) { Show<ToolkitPage>(state, true); }

BENCHMARK(CanvasAtRest)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK(ToolkitAtRest)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK(CanvasChanging)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK(ToolkitChanging)->Unit(benchmark::kMicrosecond)->UseRealTime();
}  // namespace

const std::vector<Ratio> ratios{
    {"a page of the toolkit at rest against a canvas", "ToolkitAtRest/real_time",
     "CanvasAtRest/real_time", 1},
    {"… while all labels change", "ToolkitChanging/real_time", "CanvasChanging/real_time", 1}};
