// On both pieces of a swap, until matching has looked at them. Such a piece doesn't fall.
#pragma once
#include "MatchColors.h"
#include "board/definitions/RuntimeState.h"

struct SwappedState final : StateOf<SwappedState> {
    bool isHorizontal = false;
    MatchColors swappedWithColor = MatchColors::None;

    void Members(MemberList& m) override {
        m("horizontal", isHorizontal);
        m("colour", swappedWithColor);
    }
};
