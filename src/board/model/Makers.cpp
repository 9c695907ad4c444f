#include "Makers.h"

#include "ColorableState.h"
#include "DelayedDeath.h"
#include "Health.h"
#include "StaticMultiCellLayout.h"

void RegisterBoardModel() {
    PieceComponentRegistry::Add<Health>("Health");
    PieceComponentRegistry::Add<BlockAttacksBelowPiece>("BlockAttacksBelowPiece");
    PieceComponentRegistry::Add<DelayedDeath>("DelayedDeath");
    PieceComponentRegistry::Add<StaticMultiCellLayout>("StaticMultiCellLayout");

    Kinds<RuntimeState>::Add<HealthState>("HealthState");
    Kinds<RuntimeState>::Add<ColorableState>("ColorableState");
    Kinds<RuntimeState>::Add<HitByColourState>("HitByColourState");
}
