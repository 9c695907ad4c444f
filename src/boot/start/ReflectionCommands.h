// Runs functions of the program by their names in the code, without a command for each of them.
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
