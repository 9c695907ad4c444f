/*
 * Registers the simulator together with the two bundles of dependencies that it's built from. The
 * order of the types matters: it matches the fields of ScriptedAttemptServices and the parameters
 * of LevelSimulator's constructor, so change both sides together.
 */
#include "LevelSimulator.h"
#include "boot/di/Container.h"

void RegisterLevelVisits(Container& c) {
    c.AddClass<ScriptedAttemptServices, LevelAttemptCoreServices, ILevelTransitionsController,
               ILevelAttemptProgressionWriter, IWinStreakProgression>("ScriptedAttemptServices")
        .As<ScriptedAttemptServices>();
    c.AddClass<ScriptedStepLists, CompositeLevelAttemptFlowFactory,
               CompositeLevelSessionConsumerFactory, CompositeLevelFlowPreAttemptFactory,
               CompositeLevelCompletedFlowFactory>("ScriptedStepLists")
        .As<ScriptedStepLists>();
    c.AddClass<LevelSimulator, Commands, IFlowStack, IViewStack, ILevelFlowStarter,
               ILevelSessionEvents, IMainProgressionModel, IInventoryService, ScriptedStepLists,
               ScriptedAttemptServices>("LevelSimulator");
}
