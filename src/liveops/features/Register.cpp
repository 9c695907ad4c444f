/*
 * Tells the container how to build the live feature services and under which interfaces others can
 * ask for them. The feature manager lives inside a larger system, which is registered first and
 * then shares that member. Analytics events are registered by a separate function that needs no
 * container.
 */
#include "FeatureActivators.h"
#include "FeatureCommands.h"
#include "FeatureLocks.h"
#include "FeatureManagerSystem.h"
#include "FeatureSyncPoints.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"
#include "persistence/settings/SettingsSections.h"

void RegisterFeatures(Container& c) {
    // Merged after the inventory, because OnJoinedRunFound reads its notes. The order is that of
    // the folders, so economy/items must come before this one.
    AddSettings<FeatureManagerPersistableState>(c, "fmps", Table::Private);
    c.AddClass<FeatureSyncPoints, IFullScreenManager, IUIViewManager>(
         "FeatureManagerSyncPointsSystemBuilder")
        .As<IFeatureSyncPoints>();
    // One object has three roles: features register with it, others listen to it, and it's run
    // through the third interface.
    c.AddClass<FeatureActivators>("FeatureActivationSystem")
        .As<IFeatureActivatorRegistry, IFeatureActivatorEvents, IFeatureActivatorRunner>();

    c.AddClass<FeatureLocks>("FeatureLocks").As<FeatureLocks>();

    constexpr auto manager = "FeatureManagerSystemBuilder";
    using System = FeatureManagerSystem;
    c.Add<System, ITimeTracker, ITargetingParametersHandler, IAnalytics, IUserSettings,
          IFeatureSyncPoints, IApplicationLifeCycleEvents, IRequestFactory, ICloudResponseEvents,
          ICloudSynchronizer, IScheduler>(manager);
    // Points at a member of the system registered just above under the same name, so the two names
    // must match.
    c.Provides(manager, &System::featureManager)
        .As<IFeatureManager, IFeatureEvents, IUnfilteredFeatures, IActiveFeatureNames>();
    c.AddClass<FeatureCommands, Commands, IFeatureManager, ITargetingParametersHandler>(
         "FeatureCommands")
        .As<FeatureCommands, IFeatureCalendar>();
}

void RegisterFeatureClasses() { AddFeatureEvents(EventClasses::All()); }
