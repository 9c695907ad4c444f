// A place in the game at which pop-ups may run.
#pragma once
#include <string>

struct PlacementIdentifier {
    explicit PlacementIdentifier(std::string id) : ID(std::move(id)) {}
    virtual ~PlacementIdentifier() = default;
    const std::string ID;
};

// One whose run of pop-ups can be broken off.
struct BreakablePlacementIdentifier : PlacementIdentifier {
    using PlacementIdentifier::PlacementIdentifier;
};

// One that always runs to its end.
struct NonBreakablePlacementIdentifier : PlacementIdentifier {
    using PlacementIdentifier::PlacementIdentifier;
};
