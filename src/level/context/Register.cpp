/*
 * Sets up the level context in two independent steps. The first function fills the container it's
 * given with systems: the context itself, the play button's assets and their injector, and the
 * asset loader. The second takes no container and registers component classes by name. They share
 * no state within this code.
 */
#include "ContextObjectSpawner.h"
#include "ContextVisuals.h"
#include "LevelPlayingContextAssets.h"
#include "PlayButtonWithContextAssets.h"
#include "boot/di/Container.h"
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/node/component_classes.h"
#include "level/next/ILevelInfoFetcher.h"

void RegisterLevelContext(Container& c) {
    c.AddClass<AvailableLevelPlayingContextLifecycleHandler, IAvailableLevelPlayingContext>(
        "LevelContextSystem");
    c.AddClass<PlayButtonContextAssets>("PlayButtonWithContextAssetsSystem")
        .As<IPlayButtonContextAssetsRegister, IPlayButtonContextAssetsCreator>();
    // Takes the creator by its interface, the one that the registration above offers through As,
    // so the two have to keep naming the same interface.
    c.AddClass<
        ComponentInjector<IInjectPlayButtonContextAssetsCreator, IPlayButtonContextAssetsCreator>,
        IPlayButtonContextAssetsCreator>("PlayButtonContextAssetsCreatorLifecycleHandler");
    c.AddClass<LevelPlayingContextAssetsLoader, IDownloadRequestFactory, IExistenceQuerier>(
         "LevelPlayingContextAssetsSystem")
        .As<ILevelPlayingContextAssetsLoader>();
}

void RegisterLevelContextClasses() {
    // Each string equals its class name, but nothing ties the two together: a renamed class keeps
    // its registered name until the string is edited too.
    RegisterComponent<DefaultContextSpawnDecisionMaker>("DefaultContextSpawnDecisionMaker");
    RegisterComponent<LevelPlayingContextColorSwitcher>("LevelPlayingContextColorSwitcher");
    RegisterComponent<LevelPlayingContextImageSwitcher>("LevelPlayingContextImageSwitcher");
    RegisterComponent<LevelPlayingContextLevelDifficultyTagStrings>(
        "LevelPlayingContextLevelDifficultyTagStrings");
    RegisterComponent<LevelPlayingContextObjectSpawner>("LevelPlayingContextObjectSpawner");
    RegisterComponent<LevelPlayingContextObjectSelector>("LevelPlayingContextObjectSelector");
    RegisterComponent<LevelPlayingContextVisualizer>("LevelPlayingContextVisualizer");
    RegisterComponent<PlayButtonWithContextAssets>("PlayButtonWithContextAssets");
}
