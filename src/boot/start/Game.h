// The composed program: all modules, and the routine that leads from the first frame to the main
// screen.
#pragma once
#include "Composition.h"
#include "StoredState.h"
#include "boot/glue/IConstantsProvider.h"
#include "foundation/fibers/routine.h"

class Host;

class Game {
public:
    Game(Host& host, IConstantsProvider& constants);

    // From the next frame on.
    void Start();

private:
    Routine Boot();
    void ConfigureDI(DIConfiguration& di);
    void AddCommands();

    Host& host_;
    IConstantsProvider& constants_;
    StoredState storedState_;
    DIContainer container_;
};
