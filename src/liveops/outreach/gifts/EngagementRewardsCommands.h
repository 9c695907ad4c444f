// Looks at presents by link, and spends them at the service without giving anything.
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
