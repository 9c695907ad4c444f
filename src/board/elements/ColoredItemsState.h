// The items that a blocker still holds. A match removes an item of its own colour, any other hit
// the first one.
#pragma once
#include "board/attacks/Health.h"
#include "board/model/MatchColors.h"

#include <algorithm>
#include <vector>

struct ColoredItemsState final : StateBase<ColoredItemsState>, IHealthState {
    std::vector<MatchColors> items = {MatchColors::Red, MatchColors::Blue, MatchColors::Yellow,
                                      MatchColors::Green};

    int HitPoints() const override { return int(items.size()); }
    void Members(MemberList& m) override { m("it", items); }

    // These remove one item at most.
    void PowerHit() {
        if (!items.empty()) items.erase(items.begin());
    }
    void ColourHit(MatchColors colours) {
        const auto found = std::ranges::find(items, colours);
        if (found != items.end()) items.erase(found);
    }
};
