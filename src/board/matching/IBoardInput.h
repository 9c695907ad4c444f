// The board's input, as the rest of the game sees it.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

// A tap if both cells are the same, otherwise a swap.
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

    // True for the board's own systems. They block again in a replay, so recordings leave them out.
    virtual bool IsPartOfBoard() const { return false; }
};

struct IBoardInput {
    virtual ~IBoardInput() = default;

    virtual bool IsBoardInteractable() const = 0;  // whether the board takes moves now
    virtual bool HasInputMaskActive() const = 0;

    // Calls don't nest: the last one wins.
    virtual void DisableInput() = 0;
    virtual void EnableInput() = 0;

    // The system can block input for as long as the connection exists.
    virtual Connection RegisterInputBlockingSystem(const IInputBlockingSystem& system) = 0;

    // Waits for a valid tap.
    virtual Routine WaitForClick(EnumeratorResult<Coord> clickedLocation) = 0;

    Event<Coord> InvalidTap;
    Event<const SwapInputInfo&> InvalidSwap;
};
