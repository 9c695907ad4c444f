// Monitors for the player's session. Most of them sign the player out if the external account or
// the service has ended it.
#pragma once
#include "cloud/users/CloudUser.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "persistence/store/KorvanePlayerPrefs.h"

struct IAccount;
struct IAnalytics;
struct IApplicationLifeCycleEvents;
struct ICloudRequestRunner;
struct ICloudSynchronizer;
struct IExternalAccountRepository;
struct ILogoutNotification;
struct IProfileAccess;
struct IUserCache;
struct IUserEvents;
struct IUserState;

// Signs the player out of the service if the external account has ended its session.
class NativeLogoutMonitor {
public:
    struct Services {
        IExternalAccountRepository& externalAccounts;
        const IUserCache& users;
        IUserState& userState;
        IProfileAccess& profiles;
        IAccount& account;
        ILogoutNotification& notification;
    };
    explicit NativeLogoutMonitor(Services needs);

private:
    Routine OnAccountLoggedOut(std::string accountType);

    const Services services_;
    Fiber fiber_;
    const Connection loggedOut_;
};

// Signs the player out if the service no longer accepts the token of the sign-in.
class UserExpirationMonitor {
public:
    UserExpirationMonitor(IUserEvents& userEvents, IAccount& account,
                          ILogoutNotification& notification);

private:
    Routine LogOut(std::string accountType);

    IAccount& account_;
    ILogoutNotification& notification_;
    Fiber refreshUserFiber_;
    const Connection expired_;
};

// Signs the player out if the service refuses the account. If the account was deleted on another
// device, also deletes the player's data on this one, such as support messages.
class GwsAuthenticationFailedMonitor {
public:
    GwsAuthenticationFailedMonitor(ICloudRequestRunner& requests, IAccount& account,
                                   ILogoutNotification& notification);

private:
    static Routine LogOut(IAccount* account, ILogoutNotification* notification,
                          DeletedPlayer leaver);

    const Connection headersReceived_;
};

// When the game has started, ends the session of a detached account if the player isn't signed in
// to the service.
class PartialDetachedAccountLoginMonitor {
public:
    PartialDetachedAccountLoginMonitor(IApplicationLifeCycleEvents& lifeCycle,
                                       const IAccount& account,
                                       IExternalAccountRepository& externalAccounts,
                                       IAnalytics& analytics);

private:
    void CheckLogin();

    const IAccount& account_;
    IExternalAccountRepository& externalAccounts_;
    IAnalytics& analytics_;
    const Connection booted_;
};

// Turns off the synchronisation of the player's data for detached accounts.
class DetachedAccountMonitor {
public:
    DetachedAccountMonitor(IAccount& account, const IExternalAccountRepository& externalAccounts,
                           ICloudSynchronizer& cloudSynchronizer);

private:
    const Connection loggedIn_;
};
