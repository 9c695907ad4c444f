#include "UserSettingsCloudSystem.h"

#include "cloud/accounts/IAccount.h"
#include "engine/host/host.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/settings/SynchronizationRoles.h"

void VellumApplication::Quit() { Host::Current().Quit(); }

UserSettingsCloudSystem::UserSettingsCloudSystem(
    IUserSettings& userSettings, ICloudDataCache& cloudData, ILocalDataCache& localData,
    IDataMerger& merger, IChangeDetector& changes, SynchronizerSlot& slot, IAccount& account,
    IUserSettingsProvider& userSettingsProvider, IVellumApplication& application,
    IAnalytics& analytics, ISystemInfo& systemInfo, IApplicationLifeCycleEvents& lifeCycle,
    IRequestFactory& requestFactory, ICloudSynchronizer& cloudSynchronizer)
    : userSettingsStatus(userSettingsProvider, systemInfo, lifeCycle),
      userStore_(account),
      requests_({requestFactory, account, cloudData, localData, changes}, lifeCycle),
      selector_({localData, account, userStore_, requests_, userSettingsProvider, application,
                 analytics}),
      userSettingsCloudSynchronizer(
          {account, cloudData, merger, requests_, selector_, userSettingsStatus, userStore_}),
      settingsSynchronizer_(cloudSynchronizer, userSettingsCloudSynchronizer),
      loggedIn_(account.LoggedIn.Connect([&userSettings] { userSettings.SyncUserSettings(); })),
      userChanged_(account.UserChanged.Connect([this](const CloudUser* user) {
          if (!user) return userSettingsStatus.OnLogout();
          if (const auto former = userStore_.FindPreviousAccount(*user))
              KorvanePlayerPrefs::DeletePlayerData(*former);
      })),
      userUpdated_(
          account.UserUpdated.Connect([this](const CloudUser*) { userStore_.StorePerson(); })),
      playerDeleted_(KorvanePlayerPrefs::PlayerDeleted.Connect(
          [this, &cloudData](const DeletedPlayer& player) {
              if (userStore_.ForgetDeletedAccount(player)) cloudData.Set({});
          })) {
    slot.Connect(userSettingsCloudSynchronizer);
}
