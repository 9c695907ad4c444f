#include "ContextVisuals.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "level/next/ILevelInfoFetcher.h"

void RegisterLevelContext(Container& c) {
    c.AddClass<AvailableLevelPlayingContextLifecycleHandler, IAvailableLevelPlayingContext>(
        "LevelContextSystem");
}

void RegisterLevelContextClasses() {
    RegisterComponent<LevelPlayingContextColorSwitcher>("LevelPlayingContextColorSwitcher");
    RegisterComponent<LevelPlayingContextImageSwitcher>("LevelPlayingContextImageSwitcher");
    RegisterComponent<LevelPlayingContextLevelDifficultyTagStrings>(
        "LevelPlayingContextLevelDifficultyTagStrings");
    RegisterComponent<LevelPlayingContextObjectSelector>("LevelPlayingContextObjectSelector");
    RegisterComponent<LevelPlayingContextVisualizer>("LevelPlayingContextVisualizer");
}
