// A frame in which somebody speaks (a room, two people who look at each other, the cat, a line)
// against drawing the same triangles and nothing else. And what happens to three people after their
// clips: looks, blinking, the length of their steps.
#include "engine/node/node_tree.h"
#include "game_frames.h"
#include "ratios.h"
#include "story/characters/model/EndOfFrameSteps.h"

namespace {
constexpr double tenthOfAMillisecond = 0.0001;

struct TalkSeconds {
    FrameSeconds frame;
    double afterClips = 0;  // for three people
};

double MeasureAfterClips() {
    constexpr int times = 2000;
    const auto people = NodeTree::Current().Root().FindAllBelow<EndOfFrameSteps>();
    if (people.size() != 3) throw std::runtime_error("three should be there");
    const double start = BenchNow();
    for (int i = 0; i < times; ++i)
        for (EndOfFrameSteps* const person : people)
            for (const auto step :
                 {EndOfFrameSteps::Animated, EndOfFrameSteps::Blinking, EndOfFrameSteps::Walking})
                person->At(step).Raise();
    return (BenchNow() - start) / times;
}

const TalkSeconds& Measured() {
    static const TalkSeconds seconds = [] {
        TalkSeconds all;
        all.frame = MeasureFrames({"Cutscene.Begin Wrenna/door"}, 400,
                                  [&] { all.afterClips = MeasureAfterClips(); });
        return all;
    }();
    return seconds;
}

void Talk(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(Measured().frame.asGame);
}
void BareTriangles(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(Measured().frame.bare);
}
void LooksBlinksAndSteps(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(Measured().afterClips);
}
void TenthOfAMillisecond(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(tenthOfAMillisecond);
}
BENCHMARK(Talk)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(BareTriangles)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(LooksBlinksAndSteps)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(TenthOfAMillisecond)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a frame in which somebody speaks, against its triangles", "Talk/iterations:1/manual_time",
     "BareTriangles/iterations:1/manual_time", 1.3},
    {"what follows the clips of three people, against a tenth of a millisecond",
     "LooksBlinksAndSteps/iterations:1/manual_time", "TenthOfAMillisecond/iterations:1/manual_time",
     1}};
