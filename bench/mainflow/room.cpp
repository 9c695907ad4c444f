// Compares a frame of the main screen and its room with only drawing the same triangles.
#include "game_frames.h"
#include "ratios.h"

namespace {
const FrameSeconds& MeasureOnce() {
    static const FrameSeconds seconds = MeasureFrames({}, 200);
    return seconds;
}

void MainScreenWithRoom(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasureOnce().asGame);
}
void BareTriangles(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(MeasureOnce().drawingOnly);
}
BENCHMARK(MainScreenWithRoom)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(BareTriangles)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a frame of the main screen with its room, against its triangles",
     "MainScreenWithRoom/iterations:1/manual_time", "BareTriangles/iterations:1/manual_time", 1.3}};
