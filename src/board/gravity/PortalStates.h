// The states of pieces on their way through a portal. Goals don't treat such pieces as added or
// removed.
#pragma once
#include "board/definitions/RuntimeState.h"
#include "board/goals/IGoalsTracker.h"

// The piece has entered a portal, so it doesn't fall into the cell below.
struct PortalEntryState final : TransientFlag<PortalEntryState>, IGoalTrackingIgnoreState {};

// The piece has come out of a portal, but hasn't landed yet.
struct PortalExitState final : TransientFlag<PortalExitState>, IGoalTrackingIgnoreState {};
