#include "LevelBundleBoot.h"

#include "cloud/content/ManualAssetBundles.h"
#include "cloud/sync/ICloudSynchronizer.h"

void LevelBundleBoot::Actions(ActionList& a) {
    a("Synchronize", [this] { synchronizing_.Start(synchronizer_->Synchronize({}, true)); });
    a("Deliver", [this] { distributor_->Deliver(); });
    a("CheckForDownloads", [this] { manualBundles_->CheckForDownloads(); });
}

void LevelBundleBoot::Initialize(ICloudSynchronizer& synchronizer,
                                 ICloudSynchronizableDataDistributor& distributor,
                                 ManualAssetBundlesHandler& listed) {
    synchronizer_ = &synchronizer;
    distributor_ = &distributor;
    manualBundles_ = &listed;
}
