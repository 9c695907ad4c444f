// Runs pop-ups from the console.
#pragma once

class Commands;
class PlacementRunnableRegistry;
class PlacementRunner;
struct IAnalytics;
struct IViewPresentation;

struct PlacementCommands {
    PlacementCommands(Commands& commands, PlacementRunnableRegistry& registry,
                      PlacementRunner& runner, IViewPresentation& viewPresentation,
                      IAnalytics& analytics);
};
