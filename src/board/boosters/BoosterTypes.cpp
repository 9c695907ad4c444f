#include "BoosterTypes.h"

#include "BoosterStates.h"
#include "board/hints/IShuffleSystem.h"
#include "board/magic/MagicSystem.h"
#include "board/matching/BoosterSettings.h"
#include "board/matching/MovesTracker.h"
#include "board/seekers/SeekerSystem.h"
#include "board/spawning/IPiecesReplacer.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/random/random.h"

// ---------------------------------------------------------------- the whole board
// shuffle is null on boards that never shuffle.
static Routine ShuffleLater(IShuffleSystem* shuffle, float delay) {
    co_yield BoardTime::Wait(delay);
    if (shuffle) shuffle->DoShuffle();
}

BoosterRun BoosterShuffle::RunAt(IGameBoard& board, Coord) const {
    const auto& settings = board.Setup().GetRequired<BoosterSettings>();
    const auto state = std::make_shared<BoosterShuffleState>();
    state->shuffleBoosterDelay = settings.shuffleBoosterDelay;
    state->shuffleVisualBoosterDelay = settings.shuffleVisualBoosterDelay;
    return {ShuffleLater(board.GetSystem<IShuffleSystem>(), settings.shuffleBoosterDelay), state};
}

BoosterRun BoosterDoubleMagic::RunAt(IGameBoard& board, Coord) const {
    board.GetSystem<MagicSystem>()->doubleMagicEnabled = true;
    return {};
}

BoosterRun BoosterDoubleSeeker::RunAt(IGameBoard& board, Coord) const {
    board.GetSystem<SeekerSystem>()->doubleSeekersEnabled = true;
    return {};
}

// ---------------------------------------------------------------- power pieces in random cells
// Uses the replacer and not PowerPieceUtility, which records each piece that it places. The booster
// is recorded as well, so a replay would place the piece twice.
static Routine PlaceInRandomCell(IPiecesReplacer* replacer, std::string_view pieceId) {
    replacer->ReplaceRandomPieceForBooster(pieceId);
    co_yield NextStep;
}

BoosterRun BoosterSpawnPiece::RunAt(IGameBoard& board, Coord) const {
    return {PlaceInRandomCell(board.GetSystem<IPiecesReplacer>(), PieceId(board)), nullptr};
}

std::string_view BoosterSpawnRocket::PieceId(IGameBoard& board) const {
    return board.CreateRandom()->Range(0, 100) > 50 ? "v" : "h";
}

// ---------------------------------------------------------------- moves
// These use AddMoves and not GrantMoves, which is recorded. The booster is recorded as well, so a
// replay would change the moves twice.
BoosterRun BoosterMovesAdd::RunAt(IGameBoard& board, Coord) const {
    board.MovesTracker().AddMoves(-1);
    return {};
}

BoosterRun BoosterMovesMinus::RunAt(IGameBoard& board, Coord) const {
    board.MovesTracker().AddMoves(1);
    return {};
}
