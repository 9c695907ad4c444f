// Commands that look up the presents from links, and claim them at the service without granting
// anything.
#pragma once
#include "foundation/fibers/fiber.h"

class Commands;
struct IEngagementRewards;

class EngagementRewardsCommands {
public:
    EngagementRewardsCommands(Commands& commands, IEngagementRewards& engagementRewards);

private:
    Fiber getting_, consuming_;
};
