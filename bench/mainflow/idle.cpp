// Measures frames of the idle main screen in an invisible window: with all flows, with nothing but
// the view, and without everything that only makes it more beautiful.
#include "boot/start/RunGame.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "ratios.h"

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <unistd.h>

namespace {
enum class Flows { Run, HaveEnded };
enum class VisualEffects { AsChosen, Off };

// CPU time of this thread, because it doesn't matter how long the driver takes to draw.
double ThreadCpuTime() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

double SecondsPerFrame(Flows flows, VisualEffects beauty, const std::string& folder) {
    constexpr int stands = 100, isQuiet = 150, ends = 450;
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Options options;
    options.service = "none";
    options.step = 0.02;
    options.dataFolder = folder;
    if (beauty == VisualEffects::Off)
        for (const char* const look : {"shade", "mirrors", "shine", "people", "ropes"})
            options.commands.push_back(std::string("Looks.Switch ") + look + " off");
    options.commands.push_back("Wait 1000");  // with commands, the game skips its first button
    Host host({"Bench", "bench", "1", 1}, options);
    double start = 0, end = 0;
    const Connection ended = host.FrameEnded.Connect([&] {
        if (frameClock.frame == stands && flows == Flows::HaveEnded) FiberCtrl::AbandonAll();
        if (frameClock.frame == isQuiet) start = ThreadCpuTime();
        if (frameClock.frame != ends) return;
        end = ThreadCpuTime();
        host.Quit();
    });
    RunGame(host);
    return (end - start) / (ends - isQuiet);
}

void Measure(benchmark::State& state, Flows flows, VisualEffects beauty = VisualEffects::AsChosen) {
    std::string folder = std::filesystem::temp_directory_path() / "idle-XXXXXX";
    if (!mkdtemp(folder.data())) return state.SkipWithError("can't create a temporary folder");
    for (auto _ : state) state.SetIterationTime(SecondsPerFrame(flows, beauty, folder));
    std::filesystem::remove_all(folder);
}

void IdleMainScreen(benchmark::State& state) { Measure(state, Flows::Run); }
void BareMainView(benchmark::State& state) { Measure(state, Flows::HaveEnded); }
void PlainMainScreen(benchmark::State& state) { Measure(state, Flows::Run, VisualEffects::Off); }
BENCHMARK(IdleMainScreen)->UseManualTime()->Iterations(1);
BENCHMARK(BareMainView)->UseManualTime()->Iterations(1);
BENCHMARK(PlainMainScreen)->UseManualTime()->Iterations(1);
}  // namespace

// Without its flows, the screen is frozen: nobody blinks or looks around, and no countdown runs.
// Frames of a third of a millisecond vary from run to run by as much as shade and mirrors cost.
const std::vector<Ratio> ratios = {
    {"a frame of the idle main screen, against one of its bare view",
     "IdleMainScreen/iterations:1/manual_time", "BareMainView/iterations:1/manual_time", 1.25},
    {"… against one without shade, mirrors and ropes", "IdleMainScreen/iterations:1/manual_time",
     "PlainMainScreen/iterations:1/manual_time", 1.4}};
