// Which puzzle lies on the board at a piece.
#pragma once
#include "board/definitions/RuntimeState.h"

#include <optional>

struct PhysicsPuzzleState final : StateOf<PhysicsPuzzleState> {
    std::optional<std::string> puzzleId;  // the name of its template

    void Members(MemberList& m) override { m("id", puzzleId); }
};
