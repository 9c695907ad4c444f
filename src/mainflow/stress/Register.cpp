/*
 * Registers the composer of the stress test with the container, naming the interfaces in the order
 * of its constructor's parameters.
 */
#include "StressTestSystemComposer.h"
#include "boot/di/Container.h"

void RegisterStressTest(Container& c) {
    c.AddClass<StressTestSystemComposer, IViewStack, IFlowStack, IMainFlowPlacementsInvoker,
               ILevelFlowFactory, IMinigameMainProgressionModel, IViewPresentation,
               IVideoMatchLevels, ITutorialBlockerRegistry, IBackButtonEvents, ILevelSessionEvents,
               ISkipController, ILivesRules, Commands>("StressTestSystemComposer");
}
