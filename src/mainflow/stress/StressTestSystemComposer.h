/*
 * Bundles the cheats, the test and its console commands into one object that owns all three.
 */
#pragma once
#include "StressTestCheats.h"
#include "StressTestConsoleCommands.h"

struct IFlowStack;
struct ILevelFlowFactory;
struct ILivesRules;
struct IMainFlowPlacementsInvoker;
struct ISkipController;

struct StressTestSystemComposer {
    StressTestSystemComposer(IViewStack& viewStack, IFlowStack& flowStack,
                             IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker,
                             ILevelFlowFactory& levelFlowFactory,
                             IMinigameMainProgressionModel& minigameMainProgressionModel,
                             IViewPresentation& viewPresentation,
                             IVideoMatchLevels& videoMatchLevels,
                             ITutorialBlockerRegistry& tutorialBlockerRegistry,
                             IBackButtonEvents& backButton, ILevelSessionEvents& sessionEvents,
                             ISkipController& skipController, const ILivesRules& livesRules,
                             Commands& commands);

    /* The order of these members matters: stressTest keeps a reference to cheats, and
       consoleCommands connects to an event of stressTest while it is constructed. Members are
       destroyed in reverse, so each goes before what it refers to. */
    StressTestCheats cheats;
    StressTest stressTest;
    StressTestConsoleCommands consoleCommands;
};
