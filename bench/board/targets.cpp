// Measures a full search for a seeker's target: with two colours as goals, and with dye and pearls.
#include "board/elements/Spreader.h"
#include "board/full_board.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/LevelGoals.h"
#include "board/targets/SeekerTargetSearcher.h"
#include "board/targets/SeekerTargetedGoalClassifier.h"
#include "board/targets/TargetedPiecesTracker.h"
#include "ratios.h"

namespace {
// Both benchmarks run through Search, which starts a full board from the given level maker, builds
// the targeting classes by hand around one seeker, and times GetBestTarget. They differ only in
// the level they pass. The flood fill is registered here as well, because both ratios use it as
// their baseline.
std::shared_ptr<LevelData> MakeLevelOfTwoGoals() {
    auto level = MakeFullLevel();
    level->Edit<LevelGoals>().goals = {{"n", 99, false, false, MatchColors::Red},
                                       {"n", 99, false, false, MatchColors::Blue}};
    return level;
}

void Search(benchmark::State& state, std::shared_ptr<LevelData> (*makeLevel)()) {
    const auto board = StartFullBoard(makeLevel);
    // Each of these objects is handed to later ones: the searcher takes the board and the four
    // before it, so the order of construction matters.
    TargetedPiecesTracker targetedPieces;
    SeekerTargetedGoalClassifier goals(*board->GetSystem<IGoalsTracker>(), targetedPieces);
    TargetValueCalculator calculator(*board);
    calculator.Init();
    TargetValueGetter values(calculator, goals);
    SeekerTargetSearcher searcher(*board, goals, targetedPieces, calculator, values);
    Piece& seeker = board->Pieces().InstantiatePiece("s");
    seeker.States().AddState<SpreadPayload>();  // so that the search also rates where it lands
    for (auto _ : state) {
        // Stands inside the timed loop, so that its cost counts in each round.
        values.ForceRecalculate();
        benchmark::DoNotOptimize(searcher.GetBestTarget(seeker, nullptr));
        searcher.OnPieceRemoved(seeker);  // resets the search
    }
}

void TargetSearch(benchmark::State& state) { Search(state, MakeLevelOfTwoGoals); }
void SearchAmongElements(benchmark::State& state) { Search(state, MakeLevelOfElements); }

BENCHMARK(FloodFillOfColours);
BENCHMARK(TargetSearch);
BENCHMARK(SearchAmongElements);
}  // namespace

// The last number is the aim for the first time divided by the second: at 15, a search may take as
// long as fifteen flood fills.
const std::vector<Ratio> ratios = {
    {"a full target search against a flood fill", "TargetSearch", "FloodFillOfColours", 15},
    {"the same among all kinds of elements", "SearchAmongElements", "FloodFillOfColours", 25},
};
