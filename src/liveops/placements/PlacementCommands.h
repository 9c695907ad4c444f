// Runs pop-ups from the console.
#pragma once
#include "foundation/fibers/fiber.h"

class Commands;
class PlacementRunnableRegistry;
class PlacementRunner;
struct IAnalytics;
struct IViewPresentation;
struct IViewStack;

class PlacementCommands {
public:
    PlacementCommands(Commands& commands, PlacementRunnableRegistry& registry,
                      PlacementRunner& runner, IViewPresentation& viewPresentation,
                      const IViewStack& viewStack, IAnalytics& analytics);

private:
    Fiber popUp_;  // the one that the command has started
};
