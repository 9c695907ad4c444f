/*
 * Frees memory on demand: one command returns unused heap memory to the system, the other drops
 * spare drawing targets and pages.
 */
#include "MemoryCommands.h"

#include "engine/draw/pages/pages.h"
#include "engine/draw/texture.h"
#include "foundation/console/commands.h"

#include <malloc.h>

MemoryCommands::MemoryCommands(Commands& commands) {
    commands.Add("GC.Collect", "Force Garbage Collection", [] { malloc_trim(0); });
    commands.Add("GC.UnloadUnused", "Force unload unused assets", [] {
        DeleteSpareTargets(true);
        if (Pages* const pages = Pages::Current()) pages->FreeSpare();
    });
}
