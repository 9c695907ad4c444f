// Pieces on their way through a portal. Goals take no notice of them.
#pragma once
#include "board/definitions/RuntimeState.h"
#include "board/goals/IGoalsTracker.h"

// It has gone in, and falls to no cell any more.
struct PortalEntryState final : UnstoredMark<PortalEntryState>, IGoalTrackingIgnoreState {};

// It has come out and not landed yet.
struct PortalExitState final : UnstoredMark<PortalExitState>, IGoalTrackingIgnoreState {};
