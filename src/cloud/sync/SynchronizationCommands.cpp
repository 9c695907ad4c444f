#include "SynchronizationCommands.h"

#include "ICloudSynchronizer.h"
#include "cloud/requests/ICloudResponseEvents.h"
#include "engine/web/game_service.h"
#include "foundation/console/commands.h"
#include "foundation/flows/running_work.h"
#include "persistence/device/IInternetConnectionStatus.h"

static constexpr double longestWaitForARun = 2;  // seconds: a slow service stops nobody

SynchronizationCommands::SynchronizationCommands(Commands& commands,
                                                 ICloudSynchronizer& synchronizer,
                                                 ICloudSynchronizableDataDistributor& distributor,
                                                 const IInternetConnectionStatus& connection,
                                                 ICloudResponseEvents& responses,
                                                 ISynchronizationEvents& runs)
    : commands_(commands),
      synchronizer_(synchronizer),
      distributor_(distributor),
      connection_(connection),
      answered_(responses.ServerTimeUpdated.Connect([this](int) { ++answers_; })),
      started_(runs.SynchronizationStarted.Connect(
          [this] { waitUntil_ = WebTime() + longestWaitForARun; })),
      completed_(runs.SynchronizationCompleted.Connect([this] { waitUntil_ = 0; })),
      work_(RunningWork::Add("news of the service", [this] { return WebTime() < waitUntil_; })) {
    commands.Add("Cloud.Synchronize",
                 "Asks the service for all news, as after a long break, and applies them",
                 [this] { return Synchronize(); });
}

// Another run may be under way; what it asked for may be older than what the script wants.
Routine SynchronizationCommands::Synchronize() {
    const EnumeratorResult<bool> wasRun;
    int answersBefore = answers_;
    while (!wasRun && connection_.IsConnected()) {
        answersBefore = answers_;
        co_yield synchronizer_.Synchronize(wasRun, true);
        if (!wasRun) co_yield NextStep;
    }
    if (answers_ == answersBefore) co_return commands_.Fail("The service can't be reached");
    distributor_.Deliver();
}
