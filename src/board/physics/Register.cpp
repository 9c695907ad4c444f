#include "PhysicsPuzzleState.h"
#include "foundation/records/kinds.h"

void RegisterBoardPhysics() { Kinds<RuntimeState>::Add<PhysicsPuzzleState>("PhysicsPuzzleState"); }
