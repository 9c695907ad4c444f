// Creates the objects that start levels.
#pragma once
#include "LevelFlow.h"
#include "LevelFlowStarter.h"
#include "story/tasks/flow/ITaskFlowEvents.h"

// The order of the members matters: they're created from top to bottom, and later ones keep
// references to earlier ones. The object also has to stay at its address, because the click
// handler captures this.
struct MainLevelsSystem {
    MainLevelsSystem(ILevelFlowTaskInitializer& taskInitializer,
                     ILevelInfoFetcher& levelInfoFetcher,
                     ILevelSessionRunnerFactory& levelSessionRunnerFactory,
                     ILevelTransitionsController& levelTransitionsController,
                     ILevelBackground& background, IFlowStack& flowStack,
                     ITaskFlowEvents& taskFlowEvents, ILevelFeatureOutcome& featureOutcome,
                     IPauseBlurController& pauseBlurController)
        : levelFlowFactory({taskInitializer, levelInfoFetcher, levelSessionRunnerFactory,
                            levelTransitionsController, background, featureOutcome,
                            pauseBlurController, levelEndActionOverride}),
          levelFlowStarter(levelFlowFactory, flowStack, externalLevelFlowStarterRegistry),
          playLevelClicked(taskFlowEvents.PlayLevelClicked.Connect(
              [this] { levelFlowStarter.StartNextLevel(); })) {}

    // Shared by all flows from the factory, so an override that is set before a flow starts still
    // counts after its first session.
    LevelEndActionOverride levelEndActionOverride;
    LevelFlowFactory levelFlowFactory;
    ExternalLevelFlowStarterRegistry externalLevelFlowStarterRegistry;
    LevelFlowStarter levelFlowStarter;
    // Comes last, so it's destroyed before the starter that its handler calls.
    const Connection playLevelClicked;
};
