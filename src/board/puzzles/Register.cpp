/*
 * Ties the names of the puzzle kinds to their template types, and builds the puzzle system from
 * the board and its PhysicsSystem.
 */
#include "Register.h"

#include "PhysicsPuzzleSystem.h"
#include "board/physics/PhysicsSystem.h"
#include "foundation/records/kinds.h"

void RegisterBoardPuzzles() {
    Kinds<PhysicsPuzzleTemplate>::Add<RotatingPuzzleTemplate>("RotatingPhysicsPuzzle");
    Kinds<PhysicsPuzzleTemplate>::Add<PullThePinTemplate>("PullThePinPhysicsPuzzle");
}

std::unique_ptr<ISystem> MakePhysicsPuzzleSystem(BoardParts& parts) {
    return std::make_unique<PhysicsPuzzleSystem>(parts.board, parts.Get<PhysicsSystem>());
}
