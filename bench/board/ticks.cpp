// Measures ticks of a resting board, and of boards on which something always falls.
#include "board/attacks/IAttackSystem.h"
#include "board/full_board.h"
#include "foundation/random/random.h"
#include "ratios.h"

namespace {
// RestingTick times a board after Settle, while the others pass a board made from different levels
// to TickBusily, which keeps hitting cells so that the board doesn't come to rest. All are
// compared with the same flood fill, so their ratios can also be compared with each other.
void RestingTick(benchmark::State& state) {
    const auto board = StartFullBoard();
    Settle(*board);
    for (auto _ : state) TickOnce(*board);
    state.SetItemsProcessed(state.iterations());
}

void TickBusily(benchmark::State& state, GameBoard* board) {
    // A fixed seed gives the same sequence of cells in each run, which keeps runs comparable.
    SeededRandom random(1);
    constexpr int ticksBetweenHits = 5;
    for (auto _ : state) {
        // Hits one random cell when the frame count divides by 5, as at 10 and 15. The frames
        // between only tick.
        if (board->FrameCount() % ticksBetweenHits == 0)
            board->Attacking().CreateAttackScope().AttackCell(
                {random.Range(0, FloodFill::side), random.Range(0, FloodFill::side)},
                HitType::Power);
        TickOnce(*board);
    }
    // One iteration is one tick, so the report also shows ticks per second.
    state.SetItemsProcessed(state.iterations());
}

// The temporary that owns the board lives until the end of this statement, so the bare pointer
// stays valid for the whole call.
void BusyTick(benchmark::State& state) { TickBusily(state, StartFullBoard().get()); }

void TickWithElements(benchmark::State& state) {
    TickBusily(state, StartFullBoard(MakeLevelOfElements).get());
}

void TickWithPortals(benchmark::State& state) {
    TickBusily(state, StartFullBoard(MakeLevelOfPortals).get());
}

void TickWithRegions(benchmark::State& state) {
    TickBusily(state, StartFullBoard(MakeLevelOfRegions).get());
}

void ScrollingTick(benchmark::State& state) {
    TickBusily(state, StartFullBoard(MakeLevelThatScrolls).get());
}

BENCHMARK(FloodFillOfColours);
BENCHMARK(RestingTick);
BENCHMARK(BusyTick);
BENCHMARK(TickWithElements);
BENCHMARK(TickWithPortals);
BENCHMARK(TickWithRegions);
BENCHMARK(ScrollingTick);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a tick of a resting board against a flood fill", "RestingTick", "FloodFillOfColours", 5},
    {"a tick of a busy board against a flood fill", "BusyTick", "FloodFillOfColours", 20},
    {"the same with all kinds of elements", "TickWithElements", "FloodFillOfColours", 30},
    {"the same with portals", "TickWithPortals", "FloodFillOfColours", 30},
    {"the same with regions", "TickWithRegions", "FloodFillOfColours", 30},
    {"the same on a board that scrolls", "ScrollingTick", "FloodFillOfColours", 30},
};
