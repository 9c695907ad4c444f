// Measures how much of a CPU core a screen takes while nobody touches it, in an invisible window.
// Without a graphics card, nearly all of that is drawing.
#include "boot/start/RunGame.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_helper.h"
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

struct Screen {
    int width, height;
    std::vector<std::string> commands;  // that lead to this screen
    bool runsInRealTime = false;        // lets the game lower its frame rate
};

double MeasureQuietSecond(const Screen& screen) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    std::string folder = std::filesystem::temp_directory_path() / "quiet-XXXXXX";
    if (!mkdtemp(folder.data())) throw std::runtime_error("Can't create a folder for the game");
    Options options;
    options.service = "none";
    options.width = screen.width;
    options.height = screen.height;
    if (!screen.runsInRealTime) options.step = 1.0 / framesInASecond;
    options.dataFolder = folder;
    options.commands = screen.commands;
    options.commands.push_back("Bench.Measure");
    double used = 0;
    {
        Host host({"Bench", "bench", "1", 1}, options);
        host.GetCommands().Add("Bench.Measure", "Measures, then quits", [&]() -> Routine {
            const double start = ProcessorTime();
            co_yield FiberHelper::Wait(seconds);
            used = ProcessorTime() - start;
            host.Quit();
        });
        RunGame(host);
    }
    std::filesystem::remove_all(folder);
    if (used == 0) throw std::runtime_error("The screen couldn't be reached");
    return used / seconds;
}

// place is the card's index in the list of tasks. After these commands, the scene waits for the
// player.
std::vector<std::string> Scene(const std::string& task, int place) {
    return {"Items.Give Inventory.star 9000",
            "Tasks.Jump " + task,
            "Input.Press TaskButton",
            "Wait 3",
            "Input.Press " + std::to_string(place) + "/Card/Title",
            "Wait 12"};
}

// Screens in real time are only measured once, because that takes more than a minute.
void Measure(benchmark::State& state, const Screen& screen) {
    static double ofRealTime = 0;
    const double time =
        screen.runsInRealTime && ofRealTime > 0 ? ofRealTime : MeasureQuietSecond(screen);
    if (screen.runsInRealTime) ofRealTime = time;
    for (auto _ : state) state.SetIterationTime(time);
}
void OneCore(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(1);
}

#define SCREEN(name, ...) \
    BENCHMARK_CAPTURE(Measure, name, Screen __VA_ARGS__)->UseManualTime()->Iterations(1)
SCREEN(MainScreen, {540, 960, {"Wait 2"}});
SCREEN(LargeMainScreen, {1080, 1920, {"Wait 2"}});
SCREEN(LeftAlone, {540, 960, {"Wait 75"}, true});
SCREEN(Level, {540, 960, {"Levels.Play", "Wait 2"}});
SCREEN(Workroom, {540, 960, Scene("lamp", 1)});
SCREEN(Quay, {540, 960, Scene("window", 0)});
BENCHMARK(OneCore)->UseManualTime()->Iterations(1);

Ratio CompareWithOneCore(const std::string& what, const std::string& name, double aim) {
    return {what + ", against one of a core", "Measure/" + name + "/iterations:1/manual_time",
            "OneCore/iterations:1/manual_time", aim};
}
}  // namespace

const std::vector<Ratio> ratios = {
    CompareWithOneCore("a second of the quiet main screen", "MainScreen", 0.1),
    CompareWithOneCore("… in a large window", "LargeMainScreen", 0.1),
    CompareWithOneCore("… after a minute without a touch", "LeftAlone", 0.02),
    CompareWithOneCore("a second of a level that waits", "Level", 0.25),
    CompareWithOneCore("a second of a scene that waits for a tap", "Workroom", 0.15),
    CompareWithOneCore("… for a change by hand, on the quay", "Quay", 0.15),
};
