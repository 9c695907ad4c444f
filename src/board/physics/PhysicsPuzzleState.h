// Which puzzle lies on the board at a piece, and how far it has come.
#pragma once
#include "board/definitions/RuntimeState.h"

#include <optional>

struct PhysicsPuzzleState final : StateOf<PhysicsPuzzleState> {
    std::optional<std::string> puzzleId;  // the name of its template

    // Of this piece alone: a copy begins anew.
    bool puzzleLoaded = false, puzzleComplete = false;

    void Members(MemberList& m) override { m("id", puzzleId); }
};
