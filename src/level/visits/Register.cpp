#include "LevelVisits.h"
#include "boot/di/Container.h"

void RegisterLevelVisits(Container& c) {
    c.AddClass<ScriptedAttemptServices, ILevelInfoFetcher, IGameboardAccess, IMovesAdjustment,
               IInventoryService, IBoosterModel, ILevelAttemptsEvents, ILevelTransitionsController,
               ILevelAttemptProgressionWriter, IWinStreakProgression,
               IDynamicDifficultyAdjustmentFacade>("ScriptedAttemptServices")
        .As<ScriptedAttemptServices>();
    c.AddClass<ScriptedStepLists, CompositeLevelAttemptFlowFactory,
               CompositeLevelSessionConsumerFactory, CompositeLevelFlowPreAttemptFactory,
               CompositeLevelCompletedFlowFactory>("ScriptedStepLists")
        .As<ScriptedStepLists>();
    c.AddClass<LevelVisits, Commands, IFlowStack, IViewStack, ILevelFlowStarter,
               ILevelSessionEvents, IMainProgressionModel, IInventoryService, ScriptedStepLists,
               ScriptedAttemptServices>("LevelVisits");
}
