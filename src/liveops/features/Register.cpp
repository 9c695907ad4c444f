#include "FeatureSyncPoints.h"
#include "PlacementRunnableRegistry.h"
#include "boot/di/Container.h"

void RegisterFeatures(Container& c) {
    c.AddClass<PlacementRunnableRegistry, Commands>("PlacementRunnableRegistry")
        .As<IPlacementRunnableRegistry>();
    c.AddClass<FeatureSyncPoints, IFullScreenManager>("FeatureManagerSyncPointsSystemBuilder")
        .As<IFeatureSyncPoints>();
}
