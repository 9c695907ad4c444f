// Commands that put files into the cloud and fetch them.
#pragma once
#include "foundation/fibers/routine.h"

class Commands;
struct ICloudStorage;

struct StorageCommands {
    StorageCommands(Commands& commands, ICloudStorage& storage);
};
