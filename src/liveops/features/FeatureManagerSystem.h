// The feature manager, connected to the rest of the program.
#pragma once
#include "FeatureManager.h"

struct IApplicationLifeCycleEvents;
struct ICloudResponseEvents;
struct IFeatureSyncPoints;

struct FeatureManagerSystem {
    FeatureManagerSystem(ITimeTracker& timeTracker,
                         ITargetingParametersHandler& targetingParametersHandler,
                         IAnalytics& analytics, IUserSettings& userSettings,
                         IFeatureSyncPoints& syncPoints,
                         IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                         IRequestFactory& requestFactory, ICloudResponseEvents& cloudResponseEvents,
                         ICloudSynchronizer& cloudSynchronizer,
                         IScheduler& localNotificationsScheduler);

    FeatureManager featureManager;

private:
    const FeatureManagerBasicEventDecorator decorator_{featureManager};
    UpcomingFeatureSyncMonitor upcomingFeatures_{featureManager};
    const Connection connections_[6];
};
