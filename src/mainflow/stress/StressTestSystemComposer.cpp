/*
 * Builds the stress test from the services passed in, then gives it a handler for each view that
 * it should play through. The test tries to close other views by an exit button or the back
 * button, so a new view that needs more than that to continue needs a handler here.
 */
#include "StressTestSystemComposer.h"

#include "StressTestHandlers.h"

StressTestSystemComposer::StressTestSystemComposer(
    IViewStack& viewStack, IFlowStack& flowStack,
    IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker, ILevelFlowFactory& levelFlowFactory,
    IMinigameMainProgressionModel& minigameMainProgressionModel,
    IViewPresentation& viewPresentation, IVideoMatchLevels& videoMatchLevels,
    ITutorialBlockerRegistry& tutorialBlockerRegistry, IBackButtonEvents& backButton,
    ILevelSessionEvents& sessionEvents, ISkipController& skipController,
    const ILivesRules& livesRules, Commands& commands)
    : cheats(minigameMainProgressionModel, videoMatchLevels, tutorialBlockerRegistry),
      stressTest(viewStack, viewPresentation, backButton, cheats),
      consoleCommands(commands, stressTest, sessionEvents) {
    // The order of these calls doesn't matter, because handlers are stored by the class of their
    // view.
    stressTest.AddViewHandler(std::make_unique<GameViewHandler>());
    stressTest.AddViewHandler(
        std::make_unique<MainViewHandler>(mainFlowPlacementsInvoker, levelFlowFactory, flowStack));
    stressTest.AddViewHandler(std::make_unique<MainPreGameViewHandler>());
    stressTest.AddViewHandler(std::make_unique<LevelCompletedBreakerViewHandler>());
    stressTest.AddViewHandler(std::make_unique<LevelCompletedViewHandler>());
    stressTest.AddViewHandler(std::make_unique<SpecialOfferViewHandler>());
    stressTest.AddViewHandler(std::make_unique<RewardViewHandler>());
    // Gets the test itself to raise HangDetected on. The test owns the handler, so the reference
    // stays valid.
    stressTest.AddViewHandler(std::make_unique<LivesViewHandler>(livesRules, stressTest));
    stressTest.AddViewHandler(std::make_unique<PlayCutsceneViewHandler>(skipController));
}
