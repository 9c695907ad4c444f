// The placements of the main screen.
#pragma once
#include "PlacementIdentifier.h"

namespace Placements {
inline const BreakablePlacementIdentifier MainFlow{"Main"};
inline const BreakablePlacementIdentifier MainFlowAppFocus{"MainFlowAppFocus"};

// A new placement must be added here and to PlacementsConfig. If it's missing here, pop-ups that
// only run at this placement are reported as missing from the configuration.
inline const PlacementIdentifier* const All[] = {&MainFlow, &MainFlowAppFocus};
}  // namespace Placements
