// The placements of the main screen.
#pragma once
#include "PlacementIdentifier.h"

namespace Placements {
inline const BreakablePlacementIdentifier MainFlow{"Main"};
inline const BreakablePlacementIdentifier MainFlowAppFocus{"MainFlowAppFocus"};

inline const PlacementIdentifier* const All[] = {&MainFlow, &MainFlowAppFocus};
}  // namespace Placements
