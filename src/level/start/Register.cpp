#include "BoostersSystem.h"
#include "MainPrePlaySystem.h"
#include "PieceToBoardAnimation.h"
#include "PreAttemptRunners.h"
#include "PreGameBoosterButton.h"
#include "PreGameBoosterPanel.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/Container.h"
#include "economy/items/IInventoryManager.h"
#include "economy/times/IUnlimitedItemsService.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "level/boosters/IAddBoosterFlows.h"
#include "level/next/IMainProgressionModel.h"
#include "level/streak/IWinStreakFlow.h"
#include "liveops/ads/rewarded/view/IRewardedAdsViewController.h"
#include "ui/views/stack/IViewPresentation.h"

static void RegisterPreAttemptRunners(Container& c) {
    c.AddClass<MainPreAttemptRunnerSubFlow>("MainPreAttemptRunnerSubFlow")
        .As<IMainPreAttemptRunnerSubFlow, IMainPreAttemptRunnerSubFlowRegistry>();
    c.AddClass<MainPreAttemptRunnerServices, IWinStreakFlowFactory, IAddPreGameBoosterFlowFactory,
               IAddMovesFlowFactory, IMainPreAttemptRunnerSubFlow>("MainPreAttemptRunnerServices")
        .As<MainPreAttemptRunnerServices>();
    c.AddClass<MainPreAttemptRunnerFactory, MainPreAttemptRunnerServices>(
         "MainPreAttemptRunnerFactory")
        .As<MainPreAttemptRunnerFactory>();
    c.AddClass<PreAttemptRunnerFactory, MainPreAttemptRunnerFactory>("PreAttemptRunnerSystem")
        .As<IPreAttemptRunnerFactory, IPreAttemptRunnerFactoryRegistry>();
}

void RegisterBoosters(Container& c) {
    constexpr auto name = "BoostersSystemBuilder";
    c.Add<BoostersSystem, IInventoryService, IUnlimitedItemsService>(name);
    c.Provides(name, &BoostersSystem::costs).As<IBoostersCostProvider>();
    c.Provides(name, &BoostersSystem::boostersFreeTokens).As<IBoosterFreeTokens>();
    c.Provides(name, &BoostersSystem::boosters).As<IBoosterModel>();

    AddSection<PlayFlowConfig>(c, "PlayFlow");
    c.AddClass<MainPreGameServices, IBoosterModel, IBoosterRefillerFactory, IInventoryManager,
               IViewPresentation, IUnlimitedItemsService, IRewardedAdsViewControllerFactory>(
         "MainPreGameServices")
        .As<MainPreGameServices>();
    c.AddClass<MainPrePlayViewControllerFactory, MainPreGameServices, IMainProgressionModel,
               IConfigGetter<PlayFlowConfig>, ILevelFlowPreAttemptFactoryRegistry>(
        "MainPrePlaySystem");
    RegisterPreAttemptRunners(c);
}

void RegisterBoostersClasses() {
    RegisterComponent<MainPreGameView>("MainPreGameView");
    RegisterComponent<PieceToBoardAnimation>("PieceToBoardAnimation");
    RegisterComponent<PreGameBoosterButton>("PreGameBoosterButton");
    RegisterComponent<PreGameBoosterPanel>("PreGameBoosterPanel");
    RegisterComponent<SimpleParticleEffect>("SimpleParticleEffect");
    RegisterComponent<SpawnParticleEffect>("SpawnParticleEffect");
    RegisterData<BoostersMetaData>(BoostersMetaData::path);
}
