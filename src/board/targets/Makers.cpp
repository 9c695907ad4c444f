/*
 * Enters the SeekerTargetOffset component in the registry under its name.
 */
#include "Makers.h"

#include "SeekerTarget.h"

void RegisterBoardTargets() {
    PieceComponentRegistry::Add<SeekerTargetOffset>("SeekerTargetOffset");
}
