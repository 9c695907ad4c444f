// A full search for the target of a seeker, on a board where goals ask for two of the colours.
#include "board/full_board.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/LevelGoals.h"
#include "board/targets/SeekerTargetSearcher.h"
#include "board/targets/SeekerTargetedGoalClassifier.h"
#include "board/targets/TargetedPiecesTracker.h"
#include "ratios.h"

namespace {
void TargetSearch(benchmark::State& state) {
    const BoardAssets& assets = BenchAssets();
    auto level = MakeFullLevel();
    level->Edit<LevelGoals>().goals = {{"n", 99, false, false, MatchColors::Red},
                                       {"n", 99, false, false, MatchColors::Blue}};
    const auto board = RuntimeGameBoardFactory::StartLevel(assets, std::move(level));
    TargetedPiecesTracker targetedPieces;
    SeekerTargetedGoalClassifier goals(*board->GetSystem<IGoalsTracker>(), targetedPieces);
    TargetValueCalculator calculator(*board);
    calculator.Init();
    TargetValueGetter values(calculator, goals);
    SeekerTargetSearcher searcher(*board, goals, targetedPieces, calculator, values);
    const Piece& seeker = board->Pieces().InstantiatePiece("s");
    for (auto _ : state) {
        values.ForceRecalculate();
        benchmark::DoNotOptimize(searcher.GetBestTarget(seeker, nullptr));
        searcher.OnPieceRemoved(seeker);  // it begins anew
    }
}

BENCHMARK(FloodFillOfColours);
BENCHMARK(TargetSearch);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a full target search against a flood fill", "TargetSearch", "FloodFillOfColours", 15},
};
