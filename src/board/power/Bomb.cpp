/*
 * Makes a bomb explode when it dies. PieceInitialized installs StartBlast as the death sequence,
 * which finds the centre, blocks gravity in the square and hands the blast to the board to run.
 */
#include "Bomb.h"

#include "AttackFormations.h"
#include "BombUtility.h"
#include "PowerPieceActivation.h"
#include "board/gravity/IGravitySystem.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

std::string Bomb::FindMissingRequirement(const PieceDefinition& own,
                                         const PieceDefinitions&) const {
    return own.HasComponent<SquareAttackFormation>() ? "" : "a SquareAttackFormation for its Bomb";
}

// The bomb doesn't wait for its blast, which goes on after the bomb has been removed.
static Routine StartBlast(float blastUnitPerSecond, Piece* piece) {
    const auto origin = ExplosionCellOf(*piece);
    // Without a cell or a seeker's target there is no centre, so nothing explodes.
    if (!origin) co_return;
    IGameBoard& board = piece->GameBoard();
    // Not checked for null: FindMissingRequirement demands this component.
    const int size = piece->Definition().GetComponent<SquareAttackFormation>()->size;
    const Blast blast{*origin, size, 0, blastUnitPerSecond};
    BombUtility::BlockGravity(blast, *board.GetSystem<IGravitySystem>());
    board.RunLogic(BombUtility::Run(piece, blast));
}

void Bomb::PieceInitialized(Piece& piece) const {
    // The lambda keeps a pointer to this component, which must outlive the piece.
    piece.InstallDeathSequence(
        [this](Piece& dying) { return StartBlast(blastUnitPerSecond, &dying); });
}
