// Actions for each step of fetching the archives that the service lists by name.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"

class ManualAssetBundlesHandler;
struct ICloudSynchronizableDataDistributor;
struct ICloudSynchronizer;

class LevelBundleBoot : public Component {
public:
    void Actions(ActionList& a) override;
    void OnDestroyed() override { synchronizing_.Terminate(); }

    void Initialize(ICloudSynchronizer& synchronizer,
                    ICloudSynchronizableDataDistributor& distributor,
                    ManualAssetBundlesHandler& listed);

private:
    ICloudSynchronizer* synchronizer_ = nullptr;
    ICloudSynchronizableDataDistributor* distributor_ = nullptr;
    ManualAssetBundlesHandler* manualBundles_ = nullptr;
    Fiber synchronizing_;
};
