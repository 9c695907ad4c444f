#include "BoostersSystem.h"
#include "MainPreGame.h"
#include "PieceToBoardAnimation.h"
#include "PreAttemptRunners.h"
#include "boot/di/Container.h"
#include "cloud/sync/ConfigurationSections.h"
#include "economy/items/IUnlimitedItemsService.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "level/next/IMainProgressionModel.h"
#include "ui/views/stack/IViewPresentation.h"

void RegisterBoosters(Container& c) {
    constexpr auto name = "BoostersSystemBuilder";
    c.Add<BoostersSystem, IInventoryService, IUnlimitedItemsService>(name);
    c.Gives(name, &BoostersSystem::costs).As<IBoostersCostProvider>();
    c.Gives(name, &BoostersSystem::boostersFreeTokens).As<IBoosterFreeTokens>();
    c.Gives(name, &BoostersSystem::boosters).As<IBoosterModel>();

    AddSection<PlayFlowConfig>(c, "PlayFlow");
    c.AddClass<MainPrePlaySystem, IViewPresentation, IMainProgressionModel,
               IConfigGetter<PlayFlowConfig>, ILevelFlowPreAttemptFactoryRegistry>(
        "MainPrePlaySystem");
    c.AddClass<PreAttemptRunnerFactories>("PreAttemptRunnerFactories")
        .As<IPreAttemptRunnerFactory, IPreAttemptRunnerFactoryRegistry>();
}

void RegisterBoostersClasses() {
    RegisterComponent<MainPreGameView>("MainPreGameView");
    RegisterComponent<PieceToBoardAnimation>("PieceToBoardAnimation");
    RegisterComponent<SimpleParticleEffect>("SimpleParticleEffect");
    RegisterComponent<SpawnParticleEffect>("SpawnParticleEffect");
    RegisterData<BoostersMetaData>(BoostersMetaData::path);
}
