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

// On a component that draws a layer over many cells.
struct IVisualRevealSystem {
    virtual ~IVisualRevealSystem() = default;
    virtual void Hide(float speedModifier) = 0;
    virtual void PreReveal() = 0;
    virtual Routine AnimateReveal(BoardRevealParams revealParams) = 0;
    virtual void PostReveal() = 0;
    virtual bool RevealsAfterPieces() const = 0;
};

// On a piece or below it, if the piece does more than grow.
struct IVisualPieceRevealAnimator {
    virtual ~IVisualPieceRevealAnimator() = default;
    virtual void HidePiece() = 0;
    virtual void RevealPiece() = 0;
};

// On a piece that doesn't take part and is always visible.
struct IVisualPieceDontReveal {
    virtual ~IVisualPieceDontReveal() = default;
};
