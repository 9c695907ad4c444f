// Stands in until there are places.
#pragma once
#include "ILocationSwitcher.h"

struct NoLocations : ILocationSwitcher {
    Node* CurrentVellumScene() const override { return nullptr; }
};
