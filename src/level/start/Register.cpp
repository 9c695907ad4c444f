#include "BoostersSystem.h"
#include "NoBoosterFlows.h"
#include "PreAttemptRunners.h"
#include "boot/di/Container.h"
#include "economy/items/IUnlimitedItemsService.h"
#include "engine/node/content_check.h"

void RegisterBoosters(Container& c) {
    constexpr auto name = "BoostersSystemBuilder";
    c.Add<BoostersSystem, IInventoryService, IUnlimitedItemsService>(name);
    c.Gives(name, &BoostersSystem::costs).As<IBoostersCostProvider>();
    c.Gives(name, &BoostersSystem::boostersFreeTokens).As<IBoosterFreeTokens>();
    c.Gives(name, &BoostersSystem::boosters).As<IBoosterModel>();

    c.AddClass<PreAttemptRunnerFactories>("PreAttemptRunnerFactories")
        .As<IPreAttemptRunnerFactory, IPreAttemptRunnerFactoryRegistry>();
    c.AddClass<NoPreGameBoosterFlowFactory>("NoPreGameBoosterFlow")
        .As<IAddPreGameBoosterFlowFactory>();
    c.AddClass<NoContinueBoostersFlowFactory>("NoContinueBoostersFlow")
        .As<IAddContinueBoostersFlowFactory>();
    c.AddClass<NoTutorialVisualsFactory>("NoTutorialVisuals").As<ITutorialVisualsFactory>();
}

void RegisterBoostersClasses() { RegisterData<BoostersMetaData>(BoostersMetaData::path); }
