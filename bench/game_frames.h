// Measures what a frame of the running game costs, and what drawing only its triangles would cost.
#pragma once
#include "boot/start/RunGame.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/visible_list.h"
#include "engine/draw/quality.h"
#include "engine/draw/texture.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "foundation/time/clock.h"

#include <SDL.h>
#include <cstdlib>
#include <epoxy/gl.h>
#include <filesystem>
#include <functional>
#include <time.h>
#include <unistd.h>

struct FrameSeconds {
    double asGame = 0, drawingOnly = 0;
};

// CPU time of this process, so that other programs don't count.
inline double ProcessCpuTime() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

// Makes the game draw the whole next frame, as if another window had covered it. Otherwise, most of
// a quiet screen isn't drawn again.
inline void UncoverWindow() {
    SDL_Event uncovered{};
    uncovered.type = SDL_WINDOWEVENT;
    uncovered.window.event = SDL_WINDOWEVENT_EXPOSED;
    SDL_PushEvent(&uncovered);
}

inline void WaitUntilDrawn() {
    std::uint32_t pixel = 0;
    glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
}

// Draws what the window's cameras see now, again and again, with the same antialiasing as the game.
// Returns the seconds per frame.
inline double DrawBareFrames(int frames) {
    Renderer& renderer = *Renderer::Current();
    const int width = int(screenSize.x), height = int(screenSize.y);
    const Target smooth(width, height, {.depth = true, .samples = drawQuality.Samples()});
    const Target plain(width, height);
    std::vector<std::unique_ptr<VisibleList>> seen;
    std::vector<const DrawList*> lists;
    for (const Camera* const camera : Camera::AllInOrder()) {
        if (camera->target) continue;
        seen.push_back(std::make_unique<VisibleList>());
        seen.back()->Collect(*camera);
        lists.push_back(&seen.back()->Draw(renderer));
    }
    const double start = ProcessCpuTime();
    for (int frame = 0; frame < frames; ++frame) {
        const Colour other{float(frame % 2), 0, 0, 1};  // differs each time, so all is redrawn
        for (const DrawList* const list : lists)
            renderer.Draw(*list, list->SolidMeshes().empty() ? &plain : &smooth, Clear::Colour,
                          other);
        WaitUntilDrawn();
    }
    return (ProcessCpuTime() - start) / frames;
}

// Runs the game with a new player and these commands. By frame isQuiet, the game must have finished
// everything that it does only once.
inline FrameSeconds MeasureFrames(std::vector<std::string> commands, int isQuiet,
                                  const std::function<void()>& afterwards = {}) {
    constexpr int frames = 200;
    std::string folder = std::filesystem::temp_directory_path() / "frames-XXXXXX";
    if (!mkdtemp(folder.data())) throw std::runtime_error("can't create a temporary folder");
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Options options;
    options.service = "none";
    options.step = 0.02;
    options.dataFolder = folder;
    options.commands = std::move(commands);
    options.commands.push_back("Wait 1000");  // with commands, the game skips its first button
    FrameSeconds seconds;
    bool hasFailed = false;
    {
        Host host({"Bench", "bench", "1", 1}, options);
        double start = 0;
        const Connection ended = host.FrameEnded.Connect([&] {
            if (frameClock.frame == isQuiet) start = ProcessCpuTime();
            if (frameClock.frame >= isQuiet) UncoverWindow();
            if (frameClock.frame > isQuiet && !Renderer::Current()->Counts().runs)
                return host.QuitWithError("A frame wasn't drawn");
            if (frameClock.frame != isQuiet + frames || seconds.drawingOnly > 0) return;
            WaitUntilDrawn();
            seconds.asGame = (ProcessCpuTime() - start) / frames;
            seconds.drawingOnly = DrawBareFrames(frames);
            host.Quit();
            if (afterwards) afterwards();
        });
        hasFailed = RunGame(host) != 0;
    }
    std::filesystem::remove_all(folder);
    if (hasFailed || seconds.drawingOnly == 0)
        throw std::runtime_error("The frames couldn't be measured");
    return seconds;
}
