// The items that a blocker still holds. A hit with a colour, such as a match, removes an item of
// that colour. Any other hit removes the first item.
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
