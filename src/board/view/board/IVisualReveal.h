// Who takes part in the reveal of a new board in a way of its own.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

struct BoardRevealParams {
    float speedModifier = 1;  // at 0 all is there at once
    bool revealCarpet = true;

    void Members(MemberList& m) {
        m("Speed", speedModifier);
        m("Carpet", revealCarpet);
    }
};

// Draws a layer over many cells.
struct IVisualRevealSystem {
    virtual ~IVisualRevealSystem() = default;
    virtual void Hide(float speedModifier) = 0;
    virtual void PreReveal() = 0;
    virtual Routine AnimateReveal(BoardRevealParams revealParams) = 0;
    virtual void PostReveal() = 0;
    virtual bool RevealsAfterPieces() const = 0;
};

// On a piece or below it: does something beside growing.
struct IVisualPieceRevealAnimator {
    virtual ~IVisualPieceRevealAnimator() = default;
    virtual void HidePiece() = 0;
    virtual void RevealPiece() = 0;
};

// On a piece that stays as it is.
struct IVisualPieceDontReveal {
    virtual ~IVisualPieceDontReveal() = default;
};
