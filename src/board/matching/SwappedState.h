// The marks of a move.
#pragma once
#include "board/model/Coord.h"
#include "board/model/MatchColors.h"
#include "board/model/RuntimeState.h"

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

// On both pieces of a swap, until matching has looked at them. Such a piece doesn't fall.
struct SwappedState final : StateOf<SwappedState> {
    bool isHorizontal = false;
    MatchColors swappedWithColor = MatchColors::None;

    void Members(MemberList& m) override {
        m("horizontal", isHorizontal);
        m("colour", swappedWithColor);
    }
};
