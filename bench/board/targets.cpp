// A full search for the target of a seeker: where goals ask for two of the colours, and where dye
// is to cover everything.
#include "board/elements/Spreader.h"
#include "board/full_board.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/LevelGoals.h"
#include "board/targets/SeekerTargetSearcher.h"
#include "board/targets/SeekerTargetedGoalClassifier.h"
#include "board/targets/TargetedPiecesTracker.h"
#include "ratios.h"

namespace {
std::shared_ptr<LevelData> MakeLevelOfTwoGoals() {
    auto level = MakeFullLevel();
    level->Edit<LevelGoals>().goals = {{"n", 99, false, false, MatchColors::Red},
                                       {"n", 99, false, false, MatchColors::Blue}};
    return level;
}

void Search(benchmark::State& state, std::shared_ptr<LevelData> (*makeLevel)()) {
    const auto board = StartFullBoard(makeLevel);
    TargetedPiecesTracker targetedPieces;
    SeekerTargetedGoalClassifier goals(*board->GetSystem<IGoalsTracker>(), targetedPieces);
    TargetValueCalculator calculator(*board);
    calculator.Init();
    TargetValueGetter values(calculator, goals);
    SeekerTargetSearcher searcher(*board, goals, targetedPieces, calculator, values);
    Piece& seeker = board->Pieces().InstantiatePiece("s");
    seeker.States().AddState<SpreadPayload>();  // what it is worth to land somewhere is told then
    for (auto _ : state) {
        values.ForceRecalculate();
        benchmark::DoNotOptimize(searcher.GetBestTarget(seeker, nullptr));
        searcher.OnPieceRemoved(seeker);  // it begins anew
    }
}

void TargetSearch(benchmark::State& state) { Search(state, MakeLevelOfTwoGoals); }
void SearchAmongElements(benchmark::State& state) { Search(state, MakeLevelOfElements); }

BENCHMARK(FloodFillOfColours);
BENCHMARK(TargetSearch);
BENCHMARK(SearchAmongElements);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a full target search against a flood fill", "TargetSearch", "FloodFillOfColours", 15},
    {"the same among all that may stand in the way", "SearchAmongElements", "FloodFillOfColours",
     25},
};
