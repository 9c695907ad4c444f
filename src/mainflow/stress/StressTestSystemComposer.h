#pragma once
#include "StressTestCheats.h"
#include "StressTestConsoleCommands.h"

struct IFlowStack;
struct ILevelFlowFactory;
struct IMainFlowPlacementsInvoker;

struct StressTestSystemComposer {
    StressTestSystemComposer(IViewStack& viewStack, IFlowStack& flowStack,
                             IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker,
                             ILevelFlowFactory& levelFlowFactory,
                             IMinigameMainProgressionModel& minigameMainProgressionModel,
                             IViewPresentation& viewPresentation,
                             IVideoMatchLevels& videoMatchLevels,
                             ITutorialBlockerRegistry& tutorialBlockerRegistry,
                             IBackButtonEvents& backButton, ILevelSessionEvents& sessionEvents,
                             Commands& commands);

    StressTestCheats cheats;
    StressTest stressTest;
    StressTestConsoleCommands consoleCommands;
};
