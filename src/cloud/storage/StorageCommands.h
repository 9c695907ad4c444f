// Puts files into the cloud, and fetches them.
#pragma once
#include "foundation/fibers/routine.h"

class Commands;
struct ICloudStorage;

struct StorageCommands {
    StorageCommands(Commands& commands, ICloudStorage& storage);
};
