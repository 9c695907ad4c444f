// Measures whole games, with goals, hints, shuffles and a recording of the moves.
#include "board/full_board.h"
#include "board/hints/IHintSystem.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelGoals.h"
#include "board/matching/PlayMove.h"
#include "board/play/HeadlessGame.h"
#include "board/play/LevelRecordings.h"
#include "ratios.h"

namespace {
std::unique_ptr<HeadlessGame> StartGame() {
    static LevelRecordings recordings("", "");
    static const BoardAssets& assets = (RegisterLevelRecordings(), BenchAssets());
    const auto level = MakeFullLevel();
    level->Edit<LevelBasicData>().moves = 60;
    level->Edit<LevelGoals>().goals = {{"n", 10'000, false, false, MatchColors::Red}};
    auto board = RuntimeGameBoardFactory::CreateEngine(assets, level->seed,
                                                       *level->GetData<LevelBasicData>());
    return std::make_unique<HeadlessGame>(std::make_unique<GameboardFacade>(
        std::move(board), level, std::make_unique<LevelRecorder>(recordings, level, "", 0),
        nullptr));
}

// Always plays the first hint, as soon as there is one.
void GameTick(benchmark::State& state) {
    auto game = StartGame();
    for (auto _ : state) {
        if (game->Outcome()) {
            state.PauseTiming();
            game = StartGame();
            state.ResumeTiming();
        }
        const auto& hints = game->Board().GetSystem<IHintSystem>()->FoundHints();
        if (!hints.empty())
            PlayMove(game->Board().Input(),
                     {hints[0].Location(), hints[0].moveToTarget, !hints[0].formation.empty()},
                     MoveSource::Player);
        game->Tick();
    }
    state.SetItemsProcessed(state.iterations());
}

BENCHMARK(FloodFillOfColours);
BENCHMARK(GameTick);
}  // namespace

const std::vector<Ratio> ratios = {
    {"a tick of a whole game against a flood fill", "GameTick", "FloodFillOfColours", 20},
};
