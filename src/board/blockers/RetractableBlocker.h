// A blocker that extends over several cells like a tape measure. A hit anywhere removes the block
// at its far end.
#pragma once
#include "RetractableBlockerState.h"
#include "board/definitions/PieceComponent.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/PieceBusyness.h"

// The block slides back to the next one and disappears.
struct RetractableBlockerBusyState final : IBusyState {
    float retractionPercent = 0;  // up to 1

    void Members(MemberList& m) override { m("retraction", retractionPercent); }
};

struct RetractableBlocker final : ComponentWithState<RetractableBlockerState>,
                                  IDiagonalGravityBlocker {
    bool allowDirectionChange = true;  // whether a chain may bend

    void Members(MemberList& m) override { m("allowDirectionChange", allowDirectionChange); }
    void PieceInitialized(Piece& piece) const override;

    // Pieces can't slide diagonally across the link between two blocks.
    bool ShouldBlockDiagonalGravity(const Cell& target, const Piece& piece,
                                    const Cell& fallingFrom) const override;
};
