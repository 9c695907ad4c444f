// Measures what it costs to draw a location twice: in the frames of a wipe, and for the two
// pictures of a change by hand. Compares them with ordinary frames of the same location.
#include "engine/images/bitmap.h"
#include "game_frames.h"
#include "ratios.h"
#include "story/reveals/RevealOverlayView.h"

#include <algorithm>

namespace {
struct RevealSeconds {
    double atRest = 0, wiped = 0, pictures = 0;
};

class Meter {
public:
    void Add() {
        WaitUntilDrawn();
        const double now = ProcessCpuTime();
        if (last_ > 0 && ++frames_ > 0) sum_ += now - last_;
        last_ = now;
    }
    int Frames() const { return frames_; }
    double Average() const { return sum_ / frames_; }

private:
    double last_ = 0, sum_ = 0;
    int frames_ = 0;
};

// Draws the two pictures at the size that machines without a graphics card use.
double SecondsForPictures() {
    const Target before(1024, 1024, {.depth = true}), after(1024, 1024, {.depth = true});
    const auto all = Camera::AllInOrder();
    const auto place = std::ranges::find_if(all, [](const Camera* one) { return one->seesFog; });
    const double start = ProcessCpuTime();
    for (const Target* const picture : {&before, &after}) {
        (*place)->DrawOnto(*picture);
        (void)picture->Read();
    }
    return ProcessCpuTime() - start;
}

RevealSeconds MeasureReveals() {
    constexpr int isQuiet = 150, frames = 60;
    std::string folder = std::filesystem::temp_directory_path() / "reveals-XXXXXX";
    if (!mkdtemp(folder.data())) throw std::runtime_error("can't create a temporary folder");
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Options options;
    options.service = "none";
    options.step = 0.02;
    options.dataFolder = folder;
    options.commands = {"View.Visible off", "Wait 6", "Reveal.Play walls paper-waves",
                        "Reveal.Play walls paper-stars", "Wait 1000"};
    RevealSeconds seconds;
    {
        Host host({"Bench", "bench", "1", 1}, options);
        Meter atRest, wiped;
        const Connection ended = host.FrameEnded.Connect([&] {
            if (frameClock.frame < isQuiet) return;
            UncoverWindow();
            const bool isWiped = NodeTree::Current().Root().FindBelow<RevealOverlayView>();
            if (isWiped)
                wiped.Add();
            else if (atRest.Frames() < frames)
                atRest.Add();
            if (wiped.Frames() < frames) return;
            seconds = {atRest.Average(), wiped.Average(), SecondsForPictures()};
            host.Quit();
        });
        RunGame(host);
    }
    std::filesystem::remove_all(folder);
    if (seconds.wiped == 0) throw std::runtime_error("The frames couldn't be measured");
    return seconds;
}

const RevealSeconds& MeasureOnce() {
    static const RevealSeconds seconds = MeasureReveals();
    return seconds;
}

void PlaceAtRest(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasureOnce().atRest);
}
void PlaceWiped(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasureOnce().wiped);
}
void BothPictures(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasureOnce().pictures);
}
BENCHMARK(PlaceAtRest)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(PlaceWiped)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(BothPictures)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a frame of a wipe, against one of the place at rest", "PlaceWiped/iterations:1/manual_time",
     "PlaceAtRest/iterations:1/manual_time", 2.2},
    {"both pictures of a change by hand, against a frame of the place at rest",
     "BothPictures/iterations:1/manual_time", "PlaceAtRest/iterations:1/manual_time", 4}};
