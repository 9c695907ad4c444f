// Marks both pieces of a swap until the matching system has checked them. Until then, they don't
// fall.
#pragma once
#include "MatchColors.h"
#include "board/definitions/RuntimeState.h"

struct SwappedState final : StateBase<SwappedState> {
    bool isHorizontal = false;
    MatchColors swappedWithColor = MatchColors::None;

    void Members(MemberList& m) override {
        m("horizontal", isHorizontal);
        m("colour", swappedWithColor);
    }
};
