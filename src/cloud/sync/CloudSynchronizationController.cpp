/*
 * Turns events of the game into synchronization runs and hands over what they fetch. Most triggers
 * go through StartSynchronization to Synchronize, which waits for the synchronizer and then has
 * the distributor deliver. The constructor connects the triggers that may act during the boot, and
 * BootCompleted adds those for the screen and the return to the foreground.
 */
#include "CloudSynchronizationController.h"

#include "ICloudSynchronizer.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/content/IManualAssetBundlesHandler.h"
#include "cloud/content/ISystemContentLoader.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/log.h"
#include "level/session/ILevelSessionEvents.h"
#include "story/tasks/model/ITaskEvents.h"

namespace {
constexpr LogCategory synchronizationLog{"ExternalAccountsSynchronization"};

// A next owner that is null or of another type gives false, as the cast then yields null.
bool EntersMainFlow(const ChangeInfo& change) {
    return std::dynamic_pointer_cast<IMainMapState>(change.nextOwner) != nullptr;
}
}  // namespace

CloudSynchronizationController::CloudSynchronizationController(
    ICloudSynchronizer& cloudSynchronizer, IFullScreenManager& fullScreenManager,
    IApplicationLifeCycleEvents& applicationLifeCycleEvents,
    ICloudSynchronizableDataDistributor& dataDistributor,
    IManualAssetBundlesHandler& normalAssetBundles, ITaskEvents& taskEvents,
    ILevelSessionEvents& levelSessionEvents, IBackgroundTaskRunner& backgroundTaskRunner)
    : cloudSynchronizer_(cloudSynchronizer),
      fullScreenManager_(fullScreenManager),
      applicationLifeCycleEvents_(applicationLifeCycleEvents),
      dataDistributor_(dataDistributor),
      manualBundles_(normalAssetBundles) {
    // A completed task only asks for what is due on a resume, while the end of a session asks for
    // everything.
    connections_.push_back(taskEvents.TaskCompleted.Connect(
        [this](const auto&, auto&, const auto&) { StartSynchronization(For::Resume); }));
    connections_.push_back(levelSessionEvents.SessionEnded.Connect(
        [this](const auto&) { StartSynchronization(For::NewSession); }));
    connections_.push_back(
        applicationLifeCycleEvents.BootCompleted.Connect([this] { BootCompleted(); }));
    // This run doesn't wait for the end of the boot. If it's still going when BootCompleted starts
    // another, CloudSynchronizer turns the second one away.
    backgroundTaskRunner.AddTask("CloudSynchronization", Synchronize(For::NewSession));
}

void CloudSynchronizationController::BootCompleted() {
    // Connected this late so that screen changes during the boot neither start runs nor deliver
    // data. A second call would connect the handlers twice.
    connections_.push_back(fullScreenManager_.PreChange.Register(
        [this](const ChangeInfo& change) { return HandleFullScreenChange(change); }));
    connections_.push_back(applicationLifeCycleEvents_.ApplicationWillEnterForeground.Connect(
        [this] { StartSynchronization(For::NewSession); }));
    connections_.push_back(fullScreenManager_.MidChange.Register(
        [this](const ChangeInfo& change) { return DistributeData(change); }));
    StartSynchronization(For::Resume);
}

void CloudSynchronizationController::StartSynchronization(For what) {
    FiberCtrl::Pool().Run(Synchronize(what), StepOnce::Yes);
}

// The first run is always one for a new session, because only those register the device, and most
// requests need a registered device.
Routine CloudSynchronizationController::Synchronize(For what) {
    // For::Resume still counts as a new session until a run has completed: an aborted first run
    // leaves the flag false, so the next one tries the full set again.
    const bool isNewSession = what == For::NewSession || !hasSynchronizedThisBoot_;
    Log::Info(synchronizationLog, "Synchronization started");
    const EnumeratorResult<bool> wasRun;
    co_yield cloudSynchronizer_.Synchronize(wasRun, isNewSession);
    // CloudSynchronizer also answers false when there is no connection. In either case the flag
    // keeps its value and nothing is delivered here.
    if (!wasRun)
        co_return Log::Info(synchronizationLog, "Synchronization aborted, already in progress");
    hasSynchronizedThisBoot_ = true;
    Log::Info(synchronizationLog, "Synchronization completed");
    dataDistributor_.Deliver();
}

// ---------------------------------------------------------------- changes of the screen
Routine CloudSynchronizationController::HandleFullScreenChange(ChangeInfo change) {
    // The run is started but not awaited, so the change of the screen doesn't depend on how long
    // the requests take.
    if (EntersMainFlow(change)) StartSynchronization(For::Resume);
    co_return;
}

Routine CloudSynchronizationController::DistributeData(ChangeInfo change) {
    if (EntersMainFlow(change)) {
        Log::Info(synchronizationLog, "Distributing synchronization data");
        // A run may still be going; this delivers what it has fetched so far, and the rest follows
        // when it ends.
        dataDistributor_.Deliver();
    }
    // Happens at every change of the screen, not just on the way to the main one.
    manualBundles_.CheckForDownloads();
    co_return;
}
