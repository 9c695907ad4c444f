// Decides when to ask the service for news, and when the results may change the game: at the end of
// each synchronisation, and while the screen is covered on the way to the main screen.
#pragma once
#include "foundation/flows/full_screen.h"

#include <vector>

struct IApplicationLifeCycleEvents;
struct IBackgroundTaskRunner;
struct ICloudSynchronizableDataDistributor;
struct ICloudSynchronizer;
struct ILevelSessionEvents;
struct IManualAssetBundlesHandler;
struct ITaskEvents;

class CloudSynchronizationController {
public:
    CloudSynchronizationController(ICloudSynchronizer& cloudSynchronizer,
                                   IFullScreenManager& fullScreenManager,
                                   IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                                   ICloudSynchronizableDataDistributor& dataDistributor,
                                   IManualAssetBundlesHandler& normalAssetBundles,
                                   ITaskEvents& taskEvents, ILevelSessionEvents& levelSessionEvents,
                                   IBackgroundTaskRunner& backgroundTaskRunner);

private:
    enum class For { Resume, NewSession };

    void BootCompleted();
    void StartSynchronization(For what);
    Routine Synchronize(For what);
    Routine HandleFullScreenChange(ChangeInfo change);
    Routine DistributeData(ChangeInfo change);

    ICloudSynchronizer& cloudSynchronizer_;
    IFullScreenManager& fullScreenManager_;
    IApplicationLifeCycleEvents& applicationLifeCycleEvents_;
    ICloudSynchronizableDataDistributor& dataDistributor_;
    IManualAssetBundlesHandler& manualBundles_;
    std::vector<Connection> connections_;
    bool hasSynchronizedThisBoot_ = false;
};
