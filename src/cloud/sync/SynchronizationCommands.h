// A command that runs the synchronizer. Other commands wait a moment for a run in progress, because
// it may change what they show.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <memory>

class Commands;
struct ICloudResponseEvents;
struct ICloudSynchronizableDataDistributor;
struct ICloudSynchronizer;
struct IInternetConnectionStatus;
struct ISynchronizationEvents;
struct IUserSettingsQuestions;

class SynchronizationCommands {
public:
    SynchronizationCommands(Commands& commands, ICloudSynchronizer& synchronizer,
                            ICloudSynchronizableDataDistributor& distributor,
                            const IInternetConnectionStatus& connection,
                            ICloudResponseEvents& responses, ISynchronizationEvents& runs,
                            const IUserSettingsQuestions& questions);

private:
    // Shared by the command and the routine in the pool, since the command may return while the
    // run continues. wasAnswered is only meaningful once isOver is set.
    struct Run {
        bool isOver = false, wasAnswered = false;
    };
    Routine Synchronize();
    Routine SynchronizeAndDeliver(std::shared_ptr<Run> run);

    Commands& commands_;
    ICloudSynchronizer& synchronizer_;
    ICloudSynchronizableDataDistributor& distributor_;
    const IInternetConnectionStatus& connection_;
    const IUserSettingsQuestions& questions_;
    // Goes up with each update of the server time. A run was answered if the count differs before
    // and after it.
    int answerCount_ = 0;
    // For a run that starts at 10, this is 12, and 0 again once it completes.
    double waitUntil_ = 0;
    // Declared after the fields that their handlers change, so they disconnect before those are
    // destroyed.
    const Connection answered_, started_, completed_;
    const std::shared_ptr<void> work_;
};
