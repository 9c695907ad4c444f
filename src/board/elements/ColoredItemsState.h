// The items that a blocker still holds. Each is cleared by a match of its own colour.
#pragma once
#include "board/attacks/Health.h"
#include "board/model/MatchColors.h"

#include <vector>

struct ColoredItemsState final : StateOf<ColoredItemsState>, IHealthState {
    std::vector<MatchColors> items = {MatchColors::Red, MatchColors::Blue, MatchColors::Yellow,
                                      MatchColors::Green};

    int HitPoints() const override { return int(items.size()); }
    void Members(MemberList& m) override { m("it", items); }
};
