// The main screen while nobody touches it, in a window that nobody sees: how much of a core a
// second of it takes. Without a graphics card nearly all of that is drawing.
#include "boot/start/RunGame.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "foundation/time/clock.h"
#include "ratios.h"

#include <cstdlib>
#include <filesystem>
#include <time.h>

namespace {
constexpr int framesInASecond = 60, seconds = 10;

double ProcessorTime() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

double TimeOfQuietSecond() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    std::string folder = std::filesystem::temp_directory_path() / "quiet-XXXXXX";
    if (!mkdtemp(folder.data())) throw std::runtime_error("There is no folder for the game");
    Options options;
    options.service = "none";
    options.step = 1.0 / framesInASecond;
    options.dataFolder = folder;
    options.commands = {"Wait 1"};  // so that nobody has to press a button first
    double began = 0, ended = 0;
    {
        Host host({"Bench", "bench", "1", 1}, options);
        const Connection frames = host.FrameEnded.Connect([&] {
            constexpr int first = 2 * framesInASecond, last = first + seconds * framesInASecond;
            if (frameClock.frame == first) began = ProcessorTime();
            if (frameClock.frame != last) return;
            ended = ProcessorTime();
            host.Quit();
        });
        RunGame(host);
    }
    std::filesystem::remove_all(folder);
    return (ended - began) / seconds;
}

void MainScreen(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(TimeOfQuietSecond());
}
void OneCore(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(1);
}

BENCHMARK(MainScreen)->UseManualTime()->Iterations(1);
BENCHMARK(OneCore)->UseManualTime()->Iterations(1);
}  // namespace

const std::vector<Ratio> ratios = {{"a second of the quiet main screen, against one of a core",
                                    "MainScreen/iterations:1/manual_time",
                                    "OneCore/iterations:1/manual_time", 0.1}};
