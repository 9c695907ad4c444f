#include "RuntimeGameBoardFactory.h"

#include "BoardAssets.h"
#include "Systems.h"
#include "board/elements/Makers.h"
#include "board/gravity/IGravitySystem.h"
#include "board/gravity/Makers.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/Makers.h"
#include "board/matching/Makers.h"
#include "board/model/BoardTime.h"
#include "board/model/IBoardStability.h"
#include "board/model/Makers.h"
#include "board/physics/Makers.h"
#include "board/power/Makers.h"
#include "board/spawning/Makers.h"
#include "foundation/time/clock.h"

#include <stdexcept>

void RegisterBoard() {
    RegisterBoardModel();
    RegisterBoardLevel();
    RegisterBoardPower();
    RegisterBoardElements();
    RegisterBoardPhysics();
    RegisterBoardMatching();
    RegisterBoardGravity();
    RegisterBoardSpawning();
}

std::unique_ptr<GameBoard> RuntimeGameBoardFactory::CreateEngine(
    const BoardAssets& assets, int seed, const LevelBasicData& levelData,
    IDynamicDifficultyAdjustmentFacade* ddaFacade, const BoardParams& params) {
    GetLevelTypeRow(levelData.type);  // fails before anything is built
    auto board = std::make_unique<GameBoard>(assets.settings, assets.definitions, seed,
                                             levelData.type, ddaFacade);
    BoardParts parts{*board, params};
    for (const SystemRow& row : SystemRows()) {
        if (!row.make || (row.wanted && !row.wanted(params))) continue;
        if (auto system = row.make(parts)) board->AddSystem(std::move(system));
    }
    return board;
}

std::unique_ptr<GameBoard> RuntimeGameBoardFactory::StartLevel(
    const BoardAssets& assets, std::shared_ptr<const LevelData> level, const BoardParams& params) {
    const auto* const basic = level->GetData<LevelBasicData>();
    if (!basic) throw std::runtime_error("Null levelBasicData");
    auto board = CreateEngine(assets, level->seed, *basic, nullptr, params);
    board->LoadBoard(std::move(level));
    board->Start();
    return board;
}

void TickOnce(GameBoard& board) {
    const FixedStepBracket bracket(BoardTime::DeltaTime());
    board.Tick();
}

// Without a system that watches its stability, a board has settled when nothing has moved for a
// while.
bool Settle(GameBoard& board, int mostTicks) {
    constexpr int calmTicksToSettle = 25;
    const IBoardStability* const stability = board.Stability();
    const auto* const gravity = board.GetSystem<IGravitySystem>();
    int calmTicks = 0;
    const auto isStable = [&] {
        return stability ? stability->IsBoardStable() : calmTicks >= calmTicksToSettle;
    };
    for (int ticks = 0; ticks < mostTicks && !isStable(); ++ticks) {
        TickOnce(board);
        const bool isMoving = board.IsLogicRunning() || (gravity && gravity->AnyFalling());
        calmTicks = isMoving ? 0 : calmTicks + 1;
    }
    return isStable();
}
