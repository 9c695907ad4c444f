#include "FeatureSyncPoints.h"
#include "NoFeatureActivators.h"
#include "boot/di/Container.h"

void RegisterFeatures(Container& c) {
    c.AddClass<FeatureSyncPoints, IFullScreenManager>("FeatureManagerSyncPointsSystemBuilder")
        .As<IFeatureSyncPoints>();
    c.AddClass<NoFeatureActivators>("NoFeatureActivators").As<IFeatureActivatorRunner>();
}
