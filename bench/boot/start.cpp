// Measures the start until the first picture and until the main screen, in an invisible window.
// "play" sets GLIBC_TUNABLES, which makes the game faster: set the same for this program.
#include "boot/start/RunGame.h"
#include "engine/draw/renderer.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/node/node_tree.h"
#include "mainflow/MainView.h"
#include "ratios.h"
#include "story/transitions/TransitionController.h"

#include <cstdlib>
#include <filesystem>
#include <sys/wait.h>
#include <unistd.h>

namespace {
enum class Shown { Nothing, FirstScreen, MainScreen };

bool IsShown(Shown shown) {
    const Node& top = NodeTree::Current().Root();
    switch (shown) {
        case Shown::Nothing: return true;
        case Shown::FirstScreen: return Renderer::Current()->Counts().triangles > 0;
        case Shown::MainScreen:
            return top.FindBelow<MainView>() && !top.FindBelow<TransitionView>();
    }
    return true;
}

void RunUntil(Shown shown, const std::string& folder) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Options options;
    options.service = "none";
    options.dataFolder = folder;
    if (shown != Shown::MainScreen) options.step = 0.02;  // the main screen runs in real time
    Host host({"Bench", "bench", "1", 1}, options);
    const Connection ended = host.FrameEnded.Connect([&] {
        if (IsShown(shown)) host.Quit();
    });
    if (shown == Shown::Nothing)
        host.Run();
    else
        RunGame(host);
}

void MakeReturningPlayer(const std::string& folder) {
    Options options;
    options.service = "none";
    options.dataFolder = folder;
    options.headless = true;
    options.step = 0.02;
    options.commands = {"Level 5"};
    Host host({"Bench", "bench", "1", 1}, options);
    RunGame(host);
}

bool RunInOwnProcess(const std::function<void()>& run) {
    const pid_t process = fork();
    if (process == 0) {
        run();
        _exit(0);
    }
    int result = 0;
    waitpid(process, &result, 0);
    return result == 0;
}

// Each start is a process of its own, so that the graphics driver is also loaded again.
void StartWith(benchmark::State& state, Shown shown) {
    std::string folder = std::filesystem::temp_directory_path() / "start-XXXXXX";
    if (!mkdtemp(folder.data())) return state.SkipWithError("can't create a temporary folder");
    if (shown == Shown::MainScreen) RunInOwnProcess([&] { MakeReturningPlayer(folder); });
    for (auto _ : state)
        if (!RunInOwnProcess([&] { RunUntil(shown, folder); }))
            return state.SkipWithError("the game didn't start");
    std::filesystem::remove_all(folder);
}

void EmptyFirstFrame(benchmark::State& state) { StartWith(state, Shown::Nothing); }
void FirstScreen(benchmark::State& state) { StartWith(state, Shown::FirstScreen); }
void MainScreen(benchmark::State& state) { StartWith(state, Shown::MainScreen); }
BENCHMARK(EmptyFirstFrame)->UseRealTime();
BENCHMARK(FirstScreen)->UseRealTime();
BENCHMARK(MainScreen)->UseRealTime();
}  // namespace

// The start of the main screen ends with a fade from the first one. That takes the same time on all
// machines, so the ratio is larger on a fast one.
const std::vector<Ratio> ratios = {
    {"start to the first screen, against an empty first frame", "FirstScreen/real_time",
     "EmptyFirstFrame/real_time", 3},
    {"a returning player's start to the main screen, against the same", "MainScreen/real_time",
     "EmptyFirstFrame/real_time", 16}};
