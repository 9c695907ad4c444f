// A piece that covers several cells and holds a small contraption full of water. See
// content/GameBoardPhysicsPuzzles/.
#pragma once
#include "PhysicsPieces.h"
#include "PhysicsPuzzleState.h"
#include "board/regions/IDontDestroyOnRegionChange.h"

struct PhysicsPuzzle final : ComponentWithState<PhysicsPuzzleState>,
                             IPhysicsComponent,
                             IDontBlockPhysicsCell,
                             IDontDestroyOnRegionChange {
    std::string puzzle;  // the template, unless the level names another one

    void Members(MemberList& m) override { m("puzzle", puzzle); }

protected:
    void SetInitialState(PhysicsPuzzleState& state) const override { state.puzzleId = puzzle; }
};
