#include "FeatureSyncPoints.h"
#include "boot/di/Container.h"

void RegisterFeatures(Container& c) {
    c.AddClass<FeatureSyncPoints, IFullScreenManager>("FeatureManagerSyncPointsSystemBuilder")
        .As<IFeatureSyncPoints>();
}
