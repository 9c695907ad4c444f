#include "FeatureSyncPoints.h"
#include "IFeatureManager.h"
#include "NoFeatureActivators.h"
#include "boot/di/Container.h"

void RegisterFeatures(Container& c) {
    c.AddClass<FeatureSyncPoints, IFullScreenManager>("FeatureManagerSyncPointsSystemBuilder")
        .As<IFeatureSyncPoints>();
    // Until there are features, nothing happens to them.
    c.AddClass<IFeatureManager>("NoFeatures").As<IFeatureManager>();
    c.AddClass<NoFeatureActivators>("NoFeatureActivators").As<IFeatureActivatorRunner>();
}
