// A level as its file tells it, and how it is laid out for the rules. docs/minigames.md describes
// the form.
#pragma once
#include "TileData.h"
#include "foundation/records/json.h"

#include <array>
#include <string_view>

namespace tiles {
// Told apart by their shapes, also at 50 pixels.
constexpr std::array<std::string_view, 14> patterns{
    "dots",    "gulls",  "waves",  "checks", "fish", "stars", "anchors",
    "flowers", "lemons", "hearts", "leaves", "moon", "yarn",  "buttons"};

// One cloth or drawer. Links are places in the list.
struct LaidOutTile {
    std::string pattern;
    Vector2 place;
    int layer = 0;  // 0 is the lowest
    GroupType group = GroupType::Reveal;
    std::vector<TileAbility> abilities;
    std::vector<AbilityCounterState> counters;
    std::vector<int> links;
    bool isInDrawer = false;
};

// What a level has that players haven't seen before.
NAMED_ENUM(Novelty, None, Cloths, Starch, Basting, Strings, Drawers)

struct TileMatchLevel {
    using Layers = std::vector<std::vector<Json>>;  // the upper one first, each with its cloths
    Layers layers, aside;
    Novelty lesson = Novelty::None;  // the view explains it

    void Members(MemberList& m);
    std::vector<std::string> FindFaults() const;  // each names its place

    // Only of a level without faults. The middle of all cloths comes to the given place.
    std::vector<LaidOutTile> LayOut(Vector2 middle) const;
    Vector2 Middle() const;
};
}  // namespace tiles
