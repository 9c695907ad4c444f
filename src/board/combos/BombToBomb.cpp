/*
 * Turns two bombs into a single blast. Prepare removes one bomb, keeps the other as the active
 * piece and blocks gravity for the blast; Run carries out the blast and removes the active piece
 * through a callback. Prepare must come first, since it sets the piece and the blast that Run
 * uses.
 */
#include "BombToBomb.h"

#include "ComboLogicFactories.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Pieces.h"
#include "board/power/PowerPieceStates.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

void BombToBomb::Prepare(const ComboLogicInput& input) {
    activePiece_ = input.pieceB;
    // Added before the removal, so the piece already carries this state when it is removed.
    input.pieceA->States().AddState<RemovedByComboState>();
    gameBoard_.Pieces().Remove(*input.pieceA);
    blast_ = {input.origin, settings_.blastSize, settings_.buildupTime,
              settings_.blastUnitPerSecond};
    BombUtility::BlockGravity(blast_, *gameBoard_.GetSystem<IGravitySystem>());
    activePiece_->Busyness().Set<BombToBombBusyState>();
}

Routine BombToBomb::Run() {
    co_yield BombUtility::Run(activePiece_, blast_,
                              [this] { gameBoard_.Pieces().Remove(*activePiece_); });
}

ComboLogicFactory BombToBombFactory(IGameBoard& board) {
    const auto& settings = board.Setup().GetRequired<BombComboSettings>();
    return [&board, &settings] { return std::make_unique<BombToBomb>(board, settings); };
}
