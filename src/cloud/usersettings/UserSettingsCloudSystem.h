// Creates and connects everything that synchronises the player's document with the cloud.
#pragma once
#include "Compatibility.h"
#include "UserSettingsCloudSynchronizer.h"
#include "UserStore.h"
#include "cloud/sync/ICloudSynchronizer.h"

class SynchronizerSlot;
struct IUserSettings;

struct VellumApplication : IVellumApplication {
    void Quit() override;
};

// Synchronises the document together with everything else that mirrors data of the service.
class UserSettingsSynchronizer : public ICloudSynchronizable {
public:
    UserSettingsSynchronizer(ICloudSynchronizer& cloudSynchronizer,
                             IUserSettingsCloudSynchronizer& synchronizer)
        : synchronizer_(synchronizer) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::User; }
    SynchronizationFrequency GetSynchronizationFrequency() const override {
        return SynchronizationFrequency::Resume;
    }
    Routine SynchronizeAny(EnumeratorResult<std::any>) override {
        return synchronizer_.Synchronize({});
    }
    void OnNewDataAny(const std::any&) override {}

private:
    IUserSettingsCloudSynchronizer& synchronizer_;
};

class UserSettingsCloudSystem {
public:
    UserSettingsCloudSystem(IUserSettings& userSettings, ICloudDataCache& cloudData,
                            ILocalDataCache& localData, IDataMerger& merger,
                            IChangeDetector& changes, SynchronizerSlot& slot, IAccount& account,
                            IUserSettingsProvider& userSettingsProvider,
                            IVellumApplication& application, IAnalytics& analytics,
                            ISystemInfo& systemInfo, IApplicationLifeCycleEvents& lifeCycle,
                            IRequestFactory& requestFactory, ICloudSynchronizer& cloudSynchronizer);

    CompatibilityHandler userSettingsStatus;

private:
    UserStore userStore_;
    UserSettingsRequests requests_;
    UserSettingsSelector selector_;

public:
    UserSettingsCloudSynchronizer userSettingsCloudSynchronizer;

private:
    UserSettingsSynchronizer settingsSynchronizer_;
    const Connection loggedIn_, userChanged_, userUpdated_, playerDeleted_;
};
