// A level's file, and how it's laid out for the rules. docs/minigames.md describes the format.
#pragma once
#include "TileData.h"
#include "foundation/records/json.h"

#include <array>
#include <string_view>

namespace tiles {
// Players must be able to tell them apart by shape, even at 50 pixels. GameplayContext.json has to
// list a picture for each, otherwise the scene throws an error when it shows one.
constexpr std::array<std::string_view, 14> patterns{
    "dots",    "gulls",  "waves",  "checks", "fish", "stars", "anchors",
    "flowers", "lemons", "hearts", "leaves", "moon", "yarn",  "buttons"};

// One cloth or drawer. Links are indices in the list.
struct LaidOutTile {
    std::string pattern;
    Vector2 position;
    int layer = 0;  // 0 is the lowest
    GroupType group = GroupType::Reveal;
    std::vector<TileAbility> abilities;
    std::vector<AbilityCounterState> counters;
    std::vector<int> links;
    bool isInDrawer = false;
};

// What is new to players in a level. It's explained by the lesson in TileMatchGameView.json that
// has this step.
NAMED_ENUM(Novelty, None, Cloths, Starch, Basting, Strings, Drawers)

struct TileMatchLevel {
    using Layers = std::vector<std::vector<Json>>;  // the top one first; each is a list of cloths
    Layers layers, aside;
    Novelty lesson = Novelty::None;  // the view explains it

    void Members(MemberList& m);
    std::vector<std::string> FindErrors() const;  // empty if the level can be played

    // Call this only if FindErrors() is empty. The middle of all cloths is placed at this point.
    std::vector<LaidOutTile> LayOut(Vector2 middle) const;
    Vector2 Middle() const;
};
}  // namespace tiles
