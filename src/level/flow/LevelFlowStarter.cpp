/*
 * Starts a level unless a level flow is already in the stack.
 */
#include "LevelFlowStarter.h"

#include "LevelFlow.h"

#include <algorithm>

void LevelFlowStarter::StartNextLevel() {
    if (flowStack_.IsFlowInStack<LevelFlow>()) return;
    const auto starts = [](IExternalLevelFlowStarter* starter) {
        return starter->TryStartNextLevel();
    };
    // The first external starter that accepts ends the search, and no flow is pushed here.
    if (std::ranges::any_of(externalStarters_.Starters(), starts)) return;
    flowStack_.Push(levelFlowFactory_.Create());
}
