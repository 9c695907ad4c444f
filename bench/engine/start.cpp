// From nothing to the first picture, in a window that nobody sees.
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/host/shown_template.h"
#include "ratios.h"

#include <cstdlib>
#include <filesystem>
#include <sys/wait.h>
#include <unistd.h>

void RegisterViewEffects();  // the main screen has them

namespace {
void ShowFirstFrame(const char* screen, const std::string& folder) {
    RegisterViewEffects();
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Options options;
    options.frames = 1;
    options.step = 0.02;
    options.dataFolder = folder;
    Host host({"Bench", "bench", "1", 1}, options);
    if (screen) ShowTemplate(screen);
    host.Run();
}

// Each start is a process of its own, so that the display's driver is loaded anew as well.
void StartWith(benchmark::State& state, const char* screen) {
    std::string folder = std::filesystem::temp_directory_path() / "start-XXXXXX";
    if (!mkdtemp(folder.data())) return state.SkipWithError("no folder");
    for (auto _ : state) {
        const pid_t process = fork();
        if (process == 0) {
            ShowFirstFrame(screen, folder);
            _exit(0);
        }
        int result = 0;
        waitpid(process, &result, 0);
        if (result != 0) return state.SkipWithError("it didn't start");
    }
    std::filesystem::remove_all(folder);
}

void EmptyFirstFrame(benchmark::State& state) { StartWith(state, nullptr); }
void FirstScreen(benchmark::State& state) { StartWith(state, "MainFlow/MainView"); }
BENCHMARK(EmptyFirstFrame)->UseRealTime();
BENCHMARK(FirstScreen)->UseRealTime();
}  // namespace

const std::vector<Ratio> ratios = {{"start to the main screen, against an empty first frame",
                                    "FirstScreen/real_time", "EmptyFirstFrame/real_time", 2}};
