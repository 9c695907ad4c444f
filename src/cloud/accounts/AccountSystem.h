// The player's account with all who watch over it.
#pragma once
#include "Account.h"
#include "AccountMonitors.h"
#include "ISessionHandler.h"

struct IUserCache;

class ActivitySessionHandler : public ISessionHandler {
public:
    void PushIgnoreAppResume() override;
    void PopIgnoreAppResume() override;
};

class AccountSystem {
public:
    AccountSystem(IExternalAccountRepository& externalAccounts,
                  ISharedViewControllersFactory& spinners, IUserRegistrator& registrator,
                  IUserState& userState, IUserCache& users, IUserEvents& userEvents,
                  IDeviceCache& devices, IDeviceState& deviceState,
                  IDeviceRegistrator& deviceRegistrator, IFriendsCache& friends,
                  IFriendsEvents& friendsEvents, IFriendsDataDownloader& friendsDownloader,
                  IProfileAccess& profiles, IUserDeletion& deletion, IAnalytics& analytics,
                  ILogoutNotification& notification, ICloudRequestRunner& requests,
                  IApplicationLifeCycleEvents& lifeCycle, ICloudSynchronizer& cloudSynchronizer);

private:
    ActivitySessionHandler session_;
    AccountOperations operations_;

public:
    Account account;

private:
    NativeLogoutMonitor nativeLogouts_;
    UserExpirationMonitor expirations_;
    GwsAuthenticationFailedMonitor refusals_;
    PartialDetachedAccountLoginMonitor partialLogins_;
    DetachedAccountMonitor detachedAccounts_;
};
