// Runs the synchronizer when a script wants it.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

class Commands;
struct ICloudResponseEvents;
struct ICloudSynchronizableDataDistributor;
struct ICloudSynchronizer;
struct IInternetConnectionStatus;

class SynchronizationCommands {
public:
    SynchronizationCommands(Commands& commands, ICloudSynchronizer& synchronizer,
                            ICloudSynchronizableDataDistributor& distributor,
                            const IInternetConnectionStatus& connection,
                            ICloudResponseEvents& responses);

private:
    Routine Synchronize();

    Commands& commands_;
    ICloudSynchronizer& synchronizer_;
    ICloudSynchronizableDataDistributor& distributor_;
    const IInternetConnectionStatus& connection_;
    int answers_ = 0;
    const Connection answered_;
};
