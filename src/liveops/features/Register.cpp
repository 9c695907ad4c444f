#include "FeatureSyncPoints.h"
#include "IFeatureEvents.h"
#include "NoFeatureActivators.h"
#include "boot/di/Container.h"

void RegisterFeatures(Container& c) {
    c.AddClass<FeatureSyncPoints, IFullScreenManager>("FeatureManagerSyncPointsSystemBuilder")
        .As<IFeatureSyncPoints>();
    // Until there are features, nothing happens to them.
    c.AddClass<IFeatureEvents>("NoFeatures").As<IFeatureEvents>();
    c.AddClass<NoFeatureActivators>("NoFeatureActivators").As<IFeatureActivatorRunner>();
}
