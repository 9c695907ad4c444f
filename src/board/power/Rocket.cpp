#include "Rocket.h"

#include "PowerPieceActivation.h"
#include "RocketHeadUtility.h"
#include "board/elements/ICarpetAttackSystem.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

// The heads lock their targets themselves.
static Routine FlyBothWays(const Rocket* rocket, Piece* piece) {
    const auto origin = ExplosionCellOf(*piece);
    if (!origin) co_return;
    IGameBoard& board = piece->GameBoard();
    const auto state = piece->Busyness().Set<ActiveRocketState>(*rocket);
    state->AddTwoHeadsForLine(board.Pieces(), rocket->dir, *origin);
    if (auto* const carpets = board.GetSystem<ICarpetAttackSystem>())
        carpets->TryHitCell(piece->Cell());
    piece->SetCell(nullptr);  // makes room for other pieces
    co_yield board.GetSystem<RocketHeadUtility>()->RunRocketHeads(state, rocket->unitsPerSec);
}

void Rocket::PieceInitialized(Piece& piece) const {
    InstallActivation(piece,
                      [this](Piece* fired, const auto&) { return FlyBothWays(this, fired); });
}
