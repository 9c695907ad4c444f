/*
 * Registers one class that answers for both video level interfaces.
 */
#include "NoVideoMatchLevels.h"
#include "boot/di/Container.h"

void RegisterPuzzles(Container& c) {
    c.AddClass<NoVideoMatchLevels>("NoVideoMatchLevels")
        .As<IVideoMatchLevels, IVideoMatchLevelsAssets>();
}
