/*
 * Registers both gravity components under the names given here.
 */
#include "Makers.h"

#include "Gravity.h"

void RegisterBoardGravity() {
    PieceComponentRegistry::Add<Gravity>("Gravity");
    PieceComponentRegistry::Add<GravityBlocker>("GravityBlocker");
}
