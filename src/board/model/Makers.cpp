#include "Makers.h"

#include "ColorableState.h"
#include "StaticMultiCellLayout.h"
#include "board/attacks/AttackSystem.h"
#include "board/attacks/DelayedDeath.h"
#include "board/attacks/Health.h"

void RegisterBoardModel() {
    PieceComponentRegistry::Add<Health>("Health");
    PieceComponentRegistry::Add<BlockAttacksBelowPiece>("BlockAttacksBelowPiece");
    PieceComponentRegistry::Add<DelayedDeath>("DelayedDeath");
    PieceComponentRegistry::Add<StaticMultiCellLayout>("StaticMultiCellLayout");

    Kinds<RuntimeState>::Add<HealthState>("HealthState");
    Kinds<RuntimeState>::Add<ColorableState>("ColorableState");
    Kinds<RuntimeState>::Add<HitByColourState>("HitByColourState");
}

std::unique_ptr<ISystem> MakeAttackSystem(BoardParts& parts) {
    return std::make_unique<AttackSystem>(parts.board.Cells());
}
