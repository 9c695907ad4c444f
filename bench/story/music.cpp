// Measures what music costs at the start of the game, and in the frame in which a track begins.
// Both use a silent sound device.
#include "boot/start/RunGame.h"
#include "engine/draw/renderer.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/sound/mixer.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "ratios.h"

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <optional>
#include <sys/wait.h>
#include <unistd.h>

namespace {
namespace fs = std::filesystem;

// Owns a temporary folder and deletes it with its contents. It can't be copied, because the first
// copy to go would delete the folder of the other.
struct Folder {
    // mkdtemp replaces the six X in place, so path then holds the real name.
    Folder() : path((fs::temp_directory_path() / "music-XXXXXX").string()) { mkdtemp(path.data()); }
    ~Folder() { fs::remove_all(path); }
    Folder(const Folder&) = delete;
    std::string path;
};

// Must be called before a Mixer or Host is created, because the libraries read these variables
// when they open their devices. The 1 replaces values that are already set.
void UseNullOutput() {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
}

// ---------------------------------------------------------------- the start
enum class Music { No, Yes };

// All shipped content except the list of sounds, without which the game finds none.
std::string ContentWithoutSounds(const Folder& folder) {
    const fs::path content = fs::path(folder.path) / "content";
    fs::create_directories(content);
    // The links need absolute targets, because a relative one would be resolved from the folder of
    // the link. Deleting the folder later removes the links but not the content behind them.
    for (const auto& entry : fs::directory_iterator(CONTENT_FOLDER))
        if (entry.path().filename() != "Audio")
            fs::create_symlink(fs::canonical(entry.path()), content / entry.path().filename());
    return content.string();
}

// Runs in a child process and never returns. The exit code tells the parent whether a picture
// appeared: 0 at the end of the first frame with triangles, 1 if the game ended before.
void ShowFirstPicture(Music music, const std::string& data, const std::string& content) {
    UseNullOutput();
    Options options;
    options.service = "none";
    options.step = 0.02;
    options.dataFolder = data;
    std::optional<Mixer> mixer;
    // Without music, no Mixer is created at all, so the comparison also includes opening the sound
    // device.
    if (music == Music::Yes) mixer.emplace(Mixer::Target::SoundCard);
    Host host({"Bench", "bench", "1", 1, content.c_str()}, options);
    const Connection ended = host.FrameEnded.Connect([&] {
        if (Renderer::Current()->Counts().triangles > 0) _exit(0);  // skips closing the devices
    });
    RunGame(host);
    _exit(1);
}

void Start(benchmark::State& state, Music music) {
    const Folder folder;
    // Prepared before the loop, so that making the links isn't measured.
    const std::string content = music == Music::Yes ? CONTENT_FOLDER : ContentWithoutSounds(folder);
    for (auto _ : state) {
        // Each start needs a new process, because the child ends with _exit and takes the whole
        // game with it.
        const pid_t process = fork();
        if (process == 0) ShowFirstPicture(music, folder.path + "/data", content);
        int result = 0;
        waitpid(process, &result, 0);
        // The status is also nonzero if a signal ended the child, so a crash counts as a failure
        // too.
        if (result != 0) return state.SkipWithError("the game didn't start");
    }
}

void StartWithMusic(benchmark::State& state) { Start(state, Music::Yes); }
void StartWithoutMusic(benchmark::State& state) { Start(state, Music::No); }
// The work happens in the child, so the CPU time of this process would be almost nothing.
BENCHMARK(StartWithMusic)->UseRealTime();
BENCHMARK(StartWithoutMusic)->UseRealTime();

// ---------------------------------------------------------------- a frame
double ThreadCpuTime() {  // of this thread, because another one decodes
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

// Seconds of the frames in which a track begins, and of those half-way between two of them.
struct Frames {
    double secondsWhenStarting = 0, secondsOtherwise = 0;
};

Frames MeasureFrames() {
    // The first 200 frames let the game settle. Then a track is requested every 40 frames, 40
    // times, which gives 40 samples of each kind.
    constexpr int stands = 200, between = 40, starts = 40;
    UseNullOutput();
    const Folder folder;
    Options options;
    options.service = "none";
    options.step = 0.02;
    options.dataFolder = folder.path;
    options.commands = {"Wait 1000"};  // with commands, the game skips its first button
    Mixer mixer(Mixer::Target::SoundCard);
    Host host({"Bench", "bench", "1", 1}, options);
    Frames frames;
    double last = 0;
    const Connection ended = host.FrameEnded.Connect([&] {
        // Read first, while last is read at the very end, so the work of this handler isn't
        // counted in any frame.
        const double now = ThreadCpuTime();
        // Negative while the game settles. The conditions below need their lower bounds, because
        // -40 % 40 is 0 as well.
        const auto frame = int(frameClock.frame) - stands;
        // A track requested at the end of frame 40 begins in frame 41, so the remainder is 1. Each
        // sample is divided by the number of starts, so the sum is already the mean.
        if (frame > 0 && frame % between == 1) frames.secondsWhenStarting += (now - last) / starts;
        if (frame > 0 && frame % between == between / 2)
            frames.secondsOtherwise += (now - last) / starts;
        // The tracks alternate, so that each request is a real change: story at 0, shop at 40,
        // story at 80.
        if (frame >= 0 && frame % between == 0)
            FiberCtrl::Pool().Run(host.GetCommands().Run(
                frame / between % 2 ? "Sound.Music shop 0.2" : "Sound.Music story 0.2"));
        if (frame == between * starts) host.Quit();
        last = ThreadCpuTime();
    });
    RunGame(host);
    return frames;
}

// Measures the frames in a separate process, as for the start of the game.
const Frames& MeasuredFrames() {
    // Measured on the first call only. Both benchmarks and all their repetitions then share one
    // result, whichever runs first.
    static const Frames frames = [] {
        Frames measured;
        int ends[2];
        if (pipe(ends) != 0) return measured;
        if (fork() == 0) {
            measured = MeasureFrames();
            // The bytes can go through the pipe as they are, because Frames holds just two
            // doubles. _exit keeps the child from running on into the parent's benchmarks.
            _exit(write(ends[1], &measured, sizeof measured) != sizeof measured);
        }
        // With this end still open, read would wait forever if the child died without writing. Now
        // it returns 0, and the times stay zero.
        close(ends[1]);
        if (read(ends[0], &measured, sizeof measured) != sizeof measured) measured = {};
        return measured;
    }();
    return frames;
}

void FrameInWhichATrackBegins(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasuredFrames().secondsWhenStarting);
}
void FrameOfTheMainScreen(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasuredFrames().secondsOtherwise);
}
// Iterations and UseManualTime both add to the name, so the ratios must contain
// "/iterations:1/manual_time".
BENCHMARK(FrameInWhichATrackBegins)->UseManualTime()->Iterations(1);
BENCHMARK(FrameOfTheMainScreen)->UseManualTime()->Iterations(1);
}  // namespace

const std::vector<Ratio> ratios = {
    {"start to the first picture with music, against one without", "StartWithMusic/real_time",
     "StartWithoutMusic/real_time", 1.05},
    {"a frame in which a track begins, against others",
     "FrameInWhichATrackBegins/iterations:1/manual_time",
     "FrameOfTheMainScreen/iterations:1/manual_time", 1.5}};
