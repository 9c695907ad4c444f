// A moment in the game at which pop-ups may run.
#pragma once
#include <string>

struct PlacementIdentifier {
    explicit PlacementIdentifier(std::string id) : ID(std::move(id)) {}
    virtual ~PlacementIdentifier() = default;
    const std::string ID;
};

// A pop-up can keep those after it from running.
struct BreakablePlacementIdentifier : PlacementIdentifier {
    using PlacementIdentifier::PlacementIdentifier;
};

// Skips pop-ups that could do that, so all others run.
struct NonBreakablePlacementIdentifier : PlacementIdentifier {
    using PlacementIdentifier::PlacementIdentifier;
};
