// The board's input, as the rest of the game sees it.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

// A tap, when both cells are the same, or a swap.
struct SwapInputInfo {
    Coord from, to;
    bool isSwipe = false;

    bool SingleCellClick() const { return from == to; }

    void Members(MemberList& m) {
        m("from", from);
        m("to", to);
        m("isSwipe", isSwipe);
    }
};

struct IInputBlockingSystem {
    virtual ~IInputBlockingSystem() = default;
    virtual bool IsBlockingInput() const = 0;

    // Those of the board itself block again when a recording is played.
    virtual bool IsPartOfBoard() const { return false; }
};

struct IBoardInput {
    virtual ~IBoardInput() = default;

    virtual bool IsBoardInteractable() const = 0;  // the gate
    virtual bool HasInputMaskActive() const = 0;

    // They aren't counted: the last call wins.
    virtual void DisableInput() = 0;
    virtual void EnableInput() = 0;

    // Asked for as long as the connection lasts.
    virtual Connection RegisterInputBlockingSystem(const IInputBlockingSystem& system) = 0;

    virtual Routine WaitForClick(EnumeratorResult<Coord> clickedLocation) = 0;  // a tap that counts

    Event<Coord> InvalidTap;
    Event<const SwapInputInfo&> InvalidSwap;
};
