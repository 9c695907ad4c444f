// Runs operations of the program by the names that they have in it, without a command for each.
#pragma once
#include "foundation/console/named_operations.h"

class Commands;
struct ICameraFade;
struct IRandom;

class ReflectionCommands {
public:
    ReflectionCommands(Commands& commands, ICameraFade& cameraFade, IRandom& random);

private:
    NamedOperations operations_;
};
