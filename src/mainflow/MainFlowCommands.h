#pragma once
#include "foundation/events/event.h"

#include <string>

class Commands;
struct IFullScreenManager;
struct IMainFlowEvents;
struct IMainFlowPlacementsInvoker;
struct IMainViewController;

// Tells how the main screen is doing.
class MainFlowCommands {
public:
    MainFlowCommands(Commands& commands, IFullScreenManager& fullScreenManager,
                     IMainFlowEvents& events, IMainFlowPlacementsInvoker& placementsInvoker,
                     IMainViewController& mainViewController);

private:
    int timesResumed_ = 0;
    std::string placementsRun_;
    Connection resumed_, placementRan_;
};
