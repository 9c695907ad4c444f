// For components that do something special when a new board is revealed.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

struct BoardRevealParams {
    float speedModifier = 1;  // 0: everything appears at once
    bool revealCarpet = true;

    void Members(MemberList& m) {
        m("Speed", speedModifier);
        m("Carpet", revealCarpet);
    }
};

// Implemented by components that draw a layer over many cells.
struct IVisualRevealSystem {
    virtual ~IVisualRevealSystem() = default;
    virtual void Hide(float speedModifier) = 0;
    virtual void PreReveal() = 0;
    virtual Routine AnimateReveal(BoardRevealParams revealParams) = 0;
    virtual void PostReveal() = 0;
    virtual bool RevealsAfterPieces() const = 0;
};

// For components on a piece, or below it, if the piece does more than grow when it appears.
struct IVisualPieceRevealAnimator {
    virtual ~IVisualPieceRevealAnimator() = default;
    virtual void HidePiece() = 0;
    virtual void RevealPiece() = 0;
};

// Marks a piece that the reveal neither hides nor animates.
struct IVisualPieceDontReveal {
    virtual ~IVisualPieceDontReveal() = default;
};
