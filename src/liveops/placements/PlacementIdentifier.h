// A moment in the game at which pop-ups may run.
#pragma once
#include <string>

struct PlacementIdentifier {
    explicit PlacementIdentifier(std::string id) : ID(std::move(id)) {}
    virtual ~PlacementIdentifier() = default;
    const std::string ID;
};

// A placement at which a pop-up can keep the ones after it from running.
struct BreakablePlacementIdentifier : PlacementIdentifier {
    using PlacementIdentifier::PlacementIdentifier;
};

// A placement that skips pop-ups that could keep others from running.
struct NonBreakablePlacementIdentifier : PlacementIdentifier {
    using PlacementIdentifier::PlacementIdentifier;
};
