#include "RuntimeGameBoardFactory.h"

#include "BoardAssets.h"
#include "Systems.h"
#include "UnplayableLevels.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IBoardStability.h"
#include "foundation/time/clock.h"

#include <stdexcept>

std::unique_ptr<GameBoard> RuntimeGameBoardFactory::CreateEngine(
    const BoardAssets& assets, int seed, const LevelBasicData& levelData,
    IDynamicDifficultyAdjustmentFacade* ddaFacade, const BoardParams& params) {
    GetLevelTypeRow(levelData.type);  // throws before anything is built
    auto board = std::make_unique<GameBoard>(assets.settings, assets.definitions, seed,
                                             levelData.type, ddaFacade, params.attemptSeed);
    BoardParts parts{*board, params};
    for (const SystemRow& row : SystemRows()) {
        if (row.wanted && !row.wanted(params)) continue;
        if (auto system = row.make(parts)) board->AddSystem(std::move(system));
    }
    return board;
}

std::unique_ptr<GameBoard> RuntimeGameBoardFactory::StartLevel(
    const BoardAssets& assets, std::shared_ptr<const LevelData> level, const BoardParams& params) {
    const auto* const basic = level->GetData<LevelBasicData>();
    if (!basic) throw std::runtime_error("Null levelBasicData");
    if (const auto why = FindLevelProblem(*level, assets); !why.empty())
        throw std::runtime_error(why);
    auto board = CreateEngine(assets, level->seed, *basic, nullptr, params);
    board->LoadBoard(std::move(level));
    board->Start();
    return board;
}

void TickOnce(GameBoard& board) {
    const FixedStepScope bracket(BoardTime::DeltaTime());
    board.Tick();
}

bool Settle(GameBoard& board, int mostTicks) {
    const IBoardStability& stability = *board.Stability();
    for (int ticks = 0; ticks < mostTicks; ++ticks) {
        TickOnce(board);  // even if the board is stable, because new actions only start in a tick
        if (stability.IsBoardStable()) return true;
    }
    return false;
}
