// Which puzzle a piece holds, and its progress.
#pragma once
#include "board/definitions/RuntimeState.h"

#include <optional>

struct PhysicsPuzzleState final : StateBase<PhysicsPuzzleState> {
    std::optional<std::string> puzzleId;  // the name of its template

    // Not copied: a copy of the piece starts from scratch.
    bool puzzleLoaded = false, puzzleComplete = false;

    void Members(MemberList& m) override { m("id", puzzleId); }
};
