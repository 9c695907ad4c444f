// From nothing to the first picture, with a window that nobody sees.
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/host/shown_template.h"
#include "ratios.h"

#include <cstdlib>
#include <filesystem>

static void StartWith(benchmark::State& state, const char* screen) {
    std::string folder = std::filesystem::temp_directory_path() / "start-XXXXXX";
    mkdtemp(folder.data());
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    for (auto _ : state) {
        Options options;
        options.frames = 1;
        options.step = 0.02;
        options.dataFolder = folder;
        Host host({"Bench", "bench", "1", 1}, options);
        if (screen) ShowTemplate(screen);
        host.Run();
    }
    std::filesystem::remove_all(folder);
}

static void EmptyFirstFrame(benchmark::State& state) { StartWith(state, nullptr); }
static void FirstScreen(benchmark::State& state) { StartWith(state, "MainFlow/MainView"); }
BENCHMARK(EmptyFirstFrame)->Unit(benchmark::kMillisecond);
BENCHMARK(FirstScreen)->Unit(benchmark::kMillisecond);

const std::vector<Ratio> ratios = {{"start to the main screen, against an empty first frame",
                                    "FirstScreen", "EmptyFirstFrame", 2}};
