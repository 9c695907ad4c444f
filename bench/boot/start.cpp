// From nothing to the first picture, in a window that nobody sees. "play" starts the game with a
// GLIBC_TUNABLES of its own, which makes both faster: give it to this program too.
#include "boot/start/RunGame.h"
#include "engine/draw/renderer.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "ratios.h"

#include <cstdlib>
#include <filesystem>
#include <sys/wait.h>
#include <unistd.h>

namespace {
enum class Shown { Nothing, Game };

void ShowFirstFrame(Shown shown, const std::string& folder) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Options options;
    options.step = 0.02;
    options.dataFolder = folder;
    Host host({"Bench", "bench", "1", 1}, options);
    const Connection ended = host.FrameEnded.Connect([&] {
        const bool isEmpty = Renderer::Current()->Counts().triangles == 0;
        if (shown == Shown::Nothing || !isEmpty) host.Quit();
    });
    if (shown == Shown::Game)
        RunGame(host);
    else
        host.Run();
}

// Each start is a process of its own, so that the display's driver is loaded anew as well.
void StartWith(benchmark::State& state, Shown shown) {
    std::string folder = std::filesystem::temp_directory_path() / "start-XXXXXX";
    if (!mkdtemp(folder.data())) return state.SkipWithError("no folder");
    for (auto _ : state) {
        const pid_t process = fork();
        if (process == 0) {
            ShowFirstFrame(shown, folder);
            _exit(0);
        }
        int result = 0;
        waitpid(process, &result, 0);
        if (result != 0) return state.SkipWithError("it didn't start");
    }
    std::filesystem::remove_all(folder);
}

void EmptyFirstFrame(benchmark::State& state) { StartWith(state, Shown::Nothing); }
void FirstScreen(benchmark::State& state) { StartWith(state, Shown::Game); }
BENCHMARK(EmptyFirstFrame)->UseRealTime();
BENCHMARK(FirstScreen)->UseRealTime();
}  // namespace

const std::vector<Ratio> ratios = {{"start to the first screen, against an empty first frame",
                                    "FirstScreen/real_time", "EmptyFirstFrame/real_time", 2}};
