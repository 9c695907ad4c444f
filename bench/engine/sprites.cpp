// Measures a whole frame of 10,000 sprites, from the node tree to the last pixel.
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/draw/texture.h"
#include "engine/draw/window.h"
#include "engine/node/node_tree.h"
#include "ratios.h"

#include <SDL.h>
#include <epoxy/gl.h>

namespace {
// EngineFrame builds a scene of sprite nodes and draws it through a camera, while SdlRendererFrame
// copies the same coin to the same places with SDL's renderer. DrawCoin links the two: it draws
// the engine's picture into a bitmap, which SDL then gets as a texture. Places, tints and sizes
// are shared, and both loops end by reading a pixel, so that they time finished frames.
constexpr int width = 540, height = 960, count = 10000;
constexpr float length = 12;

// Sprite 20 lands at {215, 875}. The largest results are 524 and 944, so with a length of 12 each
// sprite lies wholly inside the window.
Vector2 PositionOfSprite(int sprite) {
    return {float(sprite * 37 % 525), float(sprite * 91 % 945)};
}
float TintOf(int sprite) { return float(sprite % 7) / 7; }

struct Screen {
    // Members are made in this order, so the window exists before the renderer and outlives it.
    Window window{"Sprites", width, height, WindowPlace::OffScreen};
    Renderer renderer;

    Screen() {
        screenSize = {width, height};
        if (const auto opened = OpenPictures(CONTENT_FOLDER "/pictures"); !opened)
            throw std::runtime_error(opened.error());
    }
};

void EngineFrame(benchmark::State& state) {
    Screen screen;
    NodeTree tree;
    Node& scene = tree.AddScene("Sprites");
    Node& view = scene.AddChild("Camera");
    view.position = {width / 2, height / 2, -10};
    view.Add<Camera>().height = height;
    for (int i = 0; i < count; ++i) {
        Node& node = scene.AddChild("Sprite");
        // PositionOfSprite gives a corner, as SDL's rectangles need it. Half a length leads from
        // there to the middle.
        node.position = PositionOfSprite(i) + Vector2{length / 2, length / 2};
        Sprite& sprite = node.Add<Sprite>();
        sprite.picture = &GetPicture("icons/coin");
        sprite.size = {length, length};
        sprite.tint = {1, 1, TintOf(i), 1};
    }
    DrawCameras();  // loads the picture
    for (auto _ : state) {
        screen.renderer.StartFrame();
        DrawCameras();
        screen.renderer.FinishFrame();
        Uint32 pixel = 0;  // reading a pixel waits for the whole frame
        glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    }
    tree.Close();
}

// Draws the engine's coin for SDL, in a texture as large as one of the engine's pages.
Bitmap DrawCoin() {
    // This window is gone when the function returns, so the pixels are read back into memory for
    // the other renderer.
    const Screen screen;
    Target target(1024, 1024);
    DrawList list;
    list.Start({Matrix::From({512, 512, -1}),
                Projection::Orthographic(1024, 1024, 0, 2),
                {0, 0, 1024, 1024}});
    DrawPicture(list, GetPicture("icons/coin"), {0, 0, 96, 96});
    Renderer::Current()->Draw(list, &target);
    return target.Read();
}

void SdlRendererFrame(benchmark::State& state) {
    const Bitmap coin = DrawCoin();
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    // Hints must come before what they affect: the driver and batching are read when the renderer
    // is created, the scale quality when the texture is. SDL leaves batching off by default when a
    // driver is named, so it is asked for here.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
    SDL_Window* const window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
    SDL_Renderer* const renderer = SDL_CreateRenderer(window, -1, 0);
    SDL_Texture* const texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, 1024, 1024);
    // The last argument is the length of a row in bytes, at 4 bytes a pixel.
    SDL_UpdateTexture(texture, nullptr, coin.pixels.data(), 1024 * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    for (auto _ : state) {
        SDL_RenderClear(renderer);
        for (int i = 0; i < count; ++i) {
            SDL_SetTextureColorMod(texture, 255, 255, Uint8(TintOf(i) * 255));
            // The coin was drawn at the low corner of the target, which is in the last 96 rows of
            // the bitmap, from 928 on.
            const SDL_Rect from{0, 1024 - 96, 96, 96};
            const SDL_FRect to{PositionOfSprite(i).x, PositionOfSprite(i).y, length, length};
            SDL_RenderCopyF(renderer, texture, &from, &to);
        }
        // Sends the batched copies to the driver and waits for them, as glReadPixels does in the
        // other benchmark.
        Uint32 pixel = 0;
        const SDL_Rect one{0, 0, 1, 1};
        SDL_RenderReadPixels(renderer, &one, SDL_PIXELFORMAT_ABGR8888, &pixel, 4);
    }
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// Real time also counts the waiting for the graphics driver, which processor time could miss. It
// also adds the ending that the ratio's names need.
BENCHMARK(EngineFrame)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(SdlRendererFrame)->Unit(benchmark::kMillisecond)->UseRealTime();
}  // namespace

const std::vector<Ratio> ratios{{"a frame of 10,000 sprites against SDL_Renderer",
                                 "EngineFrame/real_time", "SdlRendererFrame/real_time", 1}};
