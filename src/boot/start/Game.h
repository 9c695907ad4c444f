// The composed program: all modules, and the routine that leads from the first frame to the main
// screen.
#pragma once
#include "Composition.h"
#include "boot/glue/IConstantsProvider.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

class Host;

class Game {
public:
    Game(Host& host, IConstantsProvider& constants);
    ~Game();

    // From the next frame on.
    void Start();

private:
    Routine Boot();
    void ConfigureDI(DIConfiguration& di);
    void AddCommands();

    Host& host_;
    IConstantsProvider& constants_;
    DIContainer container_;
    Connection frameEnded_, pauseChanged_;
};
