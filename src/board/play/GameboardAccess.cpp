/*
 * Turns a level, or a recording of one, into a running board. CreateGameBoard and StartRecorded
 * only fill in a BoardRequest, and Start does the work for both. It checks the level, prepares the
 * difficulty, builds the board and its recorder, and hands both to a facade, whose constructor
 * loads and starts the board.
 */
#include "GameboardAccess.h"

#include "RecordedDifficulty.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "board/game/UnplayableLevels.h"
#include "board/hints/IHintSystem.h"
#include "board/level/LevelAsset.h"
#include "board/level/LevelBasicData.h"
#include "board/matching/MovesAdjustmentResult.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "engine/files/roots.h"
#include "foundation/text/errors.h"

#include <stdexcept>

const BoardAssets& GameboardAccess::Assets() {
    // If loading fails, this throws before the assignment, so assets_ stays empty and the next
    // call tries again.
    if (!assets_) assets_ = ValueOrThrow(BoardAssets::Load(fileRoots.content));
    return *assets_;
}

std::unique_ptr<IGameboardFacade> GameboardAccess::CreateGameBoard(
    const ILevelAsset* levelAsset, IDynamicDifficultyAdjustmentFacade* ddaFacade,
    const MovesAdjustmentResult& movesAdjustmentResult) {
    if (!levelAsset) throw std::logic_error("Null levelAsset");
    // The shared_ptr made from an empty one points to ddaFacade but never deletes it, so the
    // caller must keep it alive as long as the board. A null ddaFacade makes difficulty test as
    // null, and Start then skips it.
    return Start({.level = levelAsset->LevelData(),
                  .levelName = levelAsset->Name(),
                  .movesAdjustment = movesAdjustmentResult.totalMovesAdjustment,
                  .difficulty = {std::shared_ptr<void>(), ddaFacade}});  // owned by the game
}

std::unique_ptr<GameboardFacade> GameboardAccess::Start(const BoardRequest& order) {
    // A missing level and a level without basic data end in the same error. This must come first,
    // as the code below dereferences both.
    const auto* const basic = order.level ? order.level->GetData<LevelBasicData>() : nullptr;
    if (!basic) throw std::runtime_error("Null levelBasicData");
    if (const auto why = FindLevelProblem(*order.level, Assets()); !why.empty())
        throw std::runtime_error(why);
    if (order.difficulty) {
        // The difficulty is set up before CreateEngine receives it.
        order.difficulty->CheckIfWeNeedToIgnore(*order.level);
        order.difficulty->SetDifficulty(basic->difficulty);
    }
    // A requested seed of 0 still counts: with a level seed of 7, an order with 0 gives 0, and an
    // order without a seed gives 7.
    auto board =
        RuntimeGameBoardFactory::CreateEngine(Assets(), order.seed.value_or(order.level->seed),
                                              *basic, order.difficulty.get(), order.params);
    auto recorder = std::make_unique<LevelRecorder>(recordings_, order.level, order.levelName,
                                                    order.movesAdjustment);
    // The moves and the hint setting must be applied before the facade takes the board, because
    // its constructor starts it.
    board->MovesTracker().AddMovesAdjustmentResult({order.movesAdjustment, {}});
    if (auto* const hints = board->GetSystem<IHintSystem>())
        hints->showHints = clientSettings_.HintsEnabled();
    auto started = std::make_unique<GameboardFacade>(
        std::move(board), order.level, std::move(recorder), &visualsFactory_, order.difficulty);
    Started.Raise(*started);
    return started;
}

std::unique_ptr<GameboardFacade> GameboardAccess::StartRecorded(const LevelRecording& recording) {
    return Start({.level = recording.levelData,
                  .levelName = recording.levelName,
                  .seed = recording.seed,
                  .movesAdjustment = recording.movesAdjustment,
                  .params = {.attemptSeed = recording.attemptSeed},
                  .difficulty = MakeRecordedDifficulty(recording)});
}
