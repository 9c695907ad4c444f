#include "AccountSystem.h"

#include "persistence/device/ActivityManager.h"

void ActivitySessionHandler::PushIgnoreAppResume() {
    ActivityManager::PushIgnoreNextOnResumeEventIfNoNewIntent();
}
void ActivitySessionHandler::PopIgnoreAppResume() {
    ActivityManager::PopIgnoreNextOnResumeEventIfNoNewIntent();
}

AccountSystem::AccountSystem(
    IExternalAccountRepository& externalAccounts, ISharedViewControllersFactory& spinners,
    IUserRegistrator& registrator, IUserState& userState, IUserCache& users,
    IUserEvents& userEvents, IDeviceCache& devices, IDeviceState& deviceState,
    IDeviceRegistrator& deviceRegistrator, IFriendsCache& friends, IFriendsEvents& friendsEvents,
    IFriendsDataDownloader& friendsDownloader, IProfileAccess& profiles, IUserDeletion& deletion,
    IAnalytics& analytics, ILogoutNotification& notification, ICloudRequestRunner& requests,
    IApplicationLifeCycleEvents& lifeCycle, ICloudSynchronizer& cloudSynchronizer)
    : operations_({deviceRegistrator, registrator, profiles, friendsDownloader, userState,
                   externalAccounts, deletion, users, analytics, session_}),
      unfinishedDeletion_(cloudSynchronizer, operations_),
      account({externalAccounts, users, userEvents, userState, devices, deviceState, friends,
               friendsEvents, profiles, spinners},
              operations_),
      nativeLogouts_({externalAccounts, users, userState, profiles, account, notification}),
      expirations_(userEvents, account, notification),
      authenticationFailures_(requests, account, notification),
      partialLogins_(lifeCycle, account, externalAccounts, analytics),
      detachedAccounts_(account, externalAccounts, cloudSynchronizer) {}
