/*
 * Makes level testing known to the rest of the program in two steps: one function gives the
 * container the services and the types that they depend on, the other registers the components and
 * the booster configuration by name.
 */
#include "GameboardCommandHandler.h"
#include "InGameBoosterPanel.h"
#include "LevelTestingSystem.h"
#include "LevelTimer.h"
#include "PreGameBoosters.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterLevelTesting(Container& c) {
    // Registered as its own type, because LevelTestingSystem lists it among its dependencies.
    c.AddClass<ILevelTestingEvents>("LevelTestingEvents").As<ILevelTestingEvents>();
    c.AddClass<LevelTestingSystem, IViewStack, IFlowStack, IFullScreenManager, IGameboardAccess,
               ILevelAssetDatabaseGetter, ILevelTestingEvents, ITutorialVisualsFactory, Commands>(
         "LevelTestingSystem")
        .As<IBoardStage>();
    c.AddClass<GameboardCommandHandler, Commands>("GameboardCommandHandler");
}

void RegisterLevelTestingClasses() {
    RegisterComponent<LevelSelectView>("LevelSelectView");
    RegisterComponent<LevelButton>("LevelButton");
    RegisterComponent<LevelTestingGameView>("LevelTestingGameView");
    RegisterComponent<LevelTestingMessageView>("LevelTestingMessageView");
    RegisterComponent<LevelTimer>("LevelTimer");
    RegisterComponent<InGameBoosterPanel>("InGameBoosterPanel");
    RegisterComponent<PreGameBoosters>("PreGameBoosters");
    // The path comes from the record itself, so it's written down in one place only.
    RegisterData<PreGameBoostersConfig>(PreGameBoostersConfig::path);
}
