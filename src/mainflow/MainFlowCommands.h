/*
 * Keeps a tally of what the main flow's events report, for a console command that prints it, and
 * holds on to a registered check of running work.
 */
#pragma once
#include "foundation/events/event.h"
#include "foundation/flows/running_work.h"

#include <string>

class Commands;
struct IFlowStack;
struct IFullScreenManager;
struct IMainFlowEvents;
struct IMainFlowPlacementsInvoker;
struct IMainViewController;
struct IViewStack;

// Prints the state of the main screen.
class MainFlowCommands {
public:
    MainFlowCommands(Commands& commands, IFullScreenManager& fullScreenManager,
                     IMainFlowEvents& events, IMainFlowPlacementsInvoker& placementsInvoker,
                     IMainViewController& mainViewController, const IFlowStack& flowStack,
                     const IViewStack& viewStack);

private:
    int timesResumed_ = 0;
    std::string placementsRun_;
    // Declared after the fields that the callbacks change, so those exist first.
    Connection resumed_, placementRan_;
    const std::shared_ptr<void> work_;
};
