// Measures the cost of hints and shuffles: on a resting board, during a search, and in whole games
// with the same moves, with and without them.
#include "board/full_board.h"
#include "board/hints/IHintSystem.h"
#include "board/level/LevelGoals.h"
#include "board/matching/PlayMove.h"
#include "ratios.h"

namespace {
std::unique_ptr<GameBoard> StartOpenGame(bool withHints) {
    const BoardAssets& assets = BenchAssets();
    const auto level = MakeFullLevel();
    level->Edit<LevelGoals>().goals = {{"stone", 1}};  // can't be reached
    return RuntimeGameBoardFactory::StartLevel(assets, level,
                                               {.enableHintAndShuffleSystem = withHints});
}

// ---------------------------------------------------------------- at rest
void MeasureAtRest(benchmark::State& state, bool withHints) {
    const auto board = StartOpenGame(withHints);
    Settle(*board);
    for (int i = 0; i < 100; ++i) TickOnce(*board);  // enough to find all hints
    for (auto _ : state) TickOnce(*board);
}

void RestingWithoutHints(benchmark::State& state) { MeasureAtRest(state, false); }
void RestingWithHints(benchmark::State& state) { MeasureAtRest(state, true); }

// Starts a new search whenever one has ended.
void SearchingTick(benchmark::State& state) {
    const auto board = StartOpenGame(true);
    Settle(*board);
    const auto& hints = *board->GetSystem<IHintSystem>();
    for (auto _ : state) {
        if (!hints.IsSearching()) board->Input().SetInputWhiteList({});
        TickOnce(*board);
    }
}

// ---------------------------------------------------------------- whole games
struct MoveInGame {
    int tick;
    SwapInputInfo move;
};

// Always plays the first hint.
std::vector<MoveInGame> PlayGame() {
    const auto board = StartOpenGame(true);
    const auto& hints = board->GetSystem<IHintSystem>()->FoundHints();
    std::vector<MoveInGame> moves;
    while (board->MovesTracker().CurrentMoves() > 0) {
        do TickOnce(*board);
        while (hints.empty());
        moves.push_back({board->FrameCount(), {hints[0].Location(), hints[0].moveToTarget}});
        PlayMove(board->Input(), moves.back().move, MoveSource::Player);
    }
    return moves;
}

void PlayTicks(benchmark::State& state, bool withHints) {
    static const std::vector<MoveInGame> moves = PlayGame();
    auto board = StartOpenGame(withHints);
    auto next = moves.begin();
    for (auto _ : state) {
        if (next == moves.end()) {
            state.PauseTiming();
            board = StartOpenGame(withHints);
            next = moves.begin();
            state.ResumeTiming();
        }
        if (board->FrameCount() == next->tick)
            PlayMove(board->Input(), next++->move, MoveSource::Recording);
        TickOnce(*board);
    }
}

void GameWithoutHints(benchmark::State& state) { PlayTicks(state, false); }
void GameWithHints(benchmark::State& state) { PlayTicks(state, true); }

BENCHMARK(FloodFillOfColours);
BENCHMARK(RestingWithoutHints);
BENCHMARK(RestingWithHints);
BENCHMARK(SearchingTick);
BENCHMARK(GameWithoutHints);
BENCHMARK(GameWithHints);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a resting tick with hints against one without", "RestingWithHints", "RestingWithoutHints",
     1.5},
    {"a tick of a search against a flood fill", "SearchingTick", "FloodFillOfColours", 30},
    {"the same games with hints against those without", "GameWithHints", "GameWithoutHints", 1.2},
};
