#include "FeatureManagerSystem.h"

#include "IFeatureSyncPoints.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/requests/ICloudResponseEvents.h"
#include "persistence/settings/IUserSettings.h"

FeatureManagerSystem::FeatureManagerSystem(
    ITimeTracker& timeTracker, ITargetingParametersHandler& targetingParametersHandler,
    IAnalytics& analytics, IUserSettings& userSettings, IFeatureSyncPoints& syncPoints,
    IApplicationLifeCycleEvents& applicationLifeCycleEvents, IRequestFactory& requestFactory,
    ICloudResponseEvents& cloudResponseEvents, ICloudSynchronizer& cloudSynchronizer,
    IScheduler& localNotificationsScheduler)
    : featureManager(timeTracker, userSettings, analytics, requestFactory,
                     targetingParametersHandler, localNotificationsScheduler),
      connections_{
          applicationLifeCycleEvents.BootCompleted.Connect(
              [this] { featureManager.EnsureMetaDataExistForAllLocalFeatures(); }),
          userSettings.SettingsSynced.Connect([this] {
              featureManager.EnsureMetaDataExistForAllLocalFeatures();
              featureManager.DropEarlyRuns();
              featureManager.OnFeaturesSynced.Raise();
          }),
          analytics.RegisterDecorator(decorator_),
          applicationLifeCycleEvents.ApplicationWillEnterForeground.Connect(
              [this] { featureManager.ApplicationWillEnterForeground(); }),
          cloudResponseEvents.ServerTimeUpdated.Connect(
              [this](std::int64_t serverTime) { featureManager.ServerTimeUpdated(serverTime); }),
          syncPoints.SafeForFeaturesToSync.Connect([this] { featureManager.FadedToBlack(); })} {
    cloudSynchronizer.RegisterCloudSynchronizable(featureManager.Synchronization(), 0);
}
