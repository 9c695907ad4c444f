// Compares a frame in which somebody speaks (a room, two people who look at each other, a line)
// with only drawing the same triangles. Also measures what is done for each person after their
// animations: gaze, blinking and the length of steps.
#include "engine/node/node_tree.h"
#include "game_frames.h"
#include "ratios.h"
#include "story/characters/model/EndOfFrameSteps.h"

namespace {
constexpr double hundredthOfAMillisecond = 0.00001;

struct TalkSeconds {
    FrameSeconds frame;
    double afterClips = 0;  // average for one person
};

double MeasureAfterClips() {
    constexpr int times = 2000;
    const auto people = NodeTree::Current().Root().FindAllBelow<EndOfFrameSteps>();
    if (people.empty()) throw std::runtime_error("There are no people to measure");
    const double start = ProcessCpuTime();
    for (int i = 0; i < times; ++i)
        for (EndOfFrameSteps* const person : people)
            for (const auto step :
                 {EndOfFrameSteps::Animated, EndOfFrameSteps::Blinking, EndOfFrameSteps::Walking})
                person->EventOf(step).Raise();
    return (ProcessCpuTime() - start) / times / double(people.size());
}

const TalkSeconds& MeasureOnce() {
    static const TalkSeconds seconds = [] {
        TalkSeconds all;
        all.frame = MeasureFrames({"Cutscene.Begin Wrenna/lamp"}, 400,
                                  [&] { all.afterClips = MeasureAfterClips(); });
        return all;
    }();
    return seconds;
}

void Talk(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasureOnce().frame.asGame);
}
void BareTriangles(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasureOnce().frame.drawingOnly);
}
void LooksBlinksAndSteps(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasureOnce().afterClips);
}
void HundredthOfAMillisecond(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(hundredthOfAMillisecond);
}
BENCHMARK(Talk)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(BareTriangles)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(LooksBlinksAndSteps)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(HundredthOfAMillisecond)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
}  // namespace

// Apart from drawing, the frame poses two people, makes them look at each other, and lights them.
const std::vector<Ratio> ratios = {
    {"a frame in which somebody speaks, against its triangles", "Talk/iterations:1/manual_time",
     "BareTriangles/iterations:1/manual_time", 1.45},
    {"what follows a person's animations, against a hundredth of a millisecond",
     "LooksBlinksAndSteps/iterations:1/manual_time",
     "HundredthOfAMillisecond/iterations:1/manual_time", 3}};
