#pragma once
#include "foundation/fibers/fiber.h"

class Commands;
struct IProfileCreationTutorialRunner;
struct IRandomNamesProvider;
struct IViewStack;

class ProfileCommands {
public:
    ProfileCommands(Commands& commands, IProfileCreationTutorialRunner& profileCreation,
                    const IRandomNamesProvider& names, const IViewStack& views);

private:
    Routine Create(IProfileCreationTutorialRunner* profileCreation, const IViewStack* views);
    Fiber creation_;
};
