// A frame of the main screen with its room, against drawing the same triangles and nothing else.
#include "boot/start/RunGame.h"
#include "engine/draw/camera.h"
#include "engine/draw/quality.h"
#include "engine/draw/texture.h"
#include "engine/draw/visible_list.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "foundation/time/clock.h"
#include "ratios.h"

#include <chrono>
#include <cstdlib>
#include <epoxy/gl.h>
#include <filesystem>
#include <unistd.h>

namespace {
constexpr int isQuiet = 200, frames = 200;

struct Seconds {
    double asGame = 0, bare = 0;  // each frame
};

double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch())
        .count();
}

void WaitUntilDrawn() {
    std::uint32_t pixel = 0;
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
}

// What all cameras see now, again and again, as smoothly as in the window.
double DrawBare() {
    Renderer& renderer = *Renderer::Current();
    const int width = int(screenSize.x), height = int(screenSize.y);
    const Target smooth(width, height,
                        {.depth = true, .samples = drawQuality.Samples()});
    const Target plain(width, height);
    std::vector<std::unique_ptr<VisibleList>> seen;
    std::vector<const DrawList*> lists;
    for (const Camera* const camera : Camera::AllInOrder()) {
        if (camera->target) continue;
        seen.push_back(std::make_unique<VisibleList>());
        seen.back()->Collect(*camera);
        lists.push_back(&seen.back()->Draw(renderer));
    }
    const double start = Now();
    for (int frame = 0; frame < frames; ++frame) {
        const Colour other{float(frame % 2), 0, 0, 1};  // or it would stay as it is
        for (const DrawList* const list : lists)
            renderer.Draw(*list, list->SolidMeshes().empty() ? &plain : &smooth, Clear::Colour,
                          other);
        WaitUntilDrawn();
    }
    return (Now() - start) / frames;
}

Seconds Measure() {
    std::string folder = std::filesystem::temp_directory_path() / "room-XXXXXX";
    if (!mkdtemp(folder.data())) throw std::runtime_error("no folder");
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Options options;
    options.step = 0.02;
    options.dataFolder = folder;
    options.commands = {"Wait 1000"};  // so that nobody has to press the first button
    Seconds seconds;
    {
        Host host({"Bench", "bench", "1", 1}, options);
        double start = 0;
        const Connection ended = host.FrameEnded.Connect([&] {
            if (frameClock.frame == isQuiet) start = Now();
            if (frameClock.frame != isQuiet + frames || seconds.bare > 0) return;
            WaitUntilDrawn();
            seconds.asGame = (Now() - start) / frames;
            seconds.bare = DrawBare();
            host.Quit();
        });
        RunGame(host);
    }
    std::filesystem::remove_all(folder);
    return seconds;
}

const Seconds& Measured() {
    static const Seconds seconds = Measure();
    return seconds;
}

void MainScreenWithRoom(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(Measured().asGame);
}
void BareTriangles(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(Measured().bare);
}
BENCHMARK(MainScreenWithRoom)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(BareTriangles)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a frame of the main screen with its room, against its triangles",
     "MainScreenWithRoom/iterations:1/manual_time", "BareTriangles/iterations:1/manual_time", 1.3}};
