// Sign the player out when that happens elsewhere: at the way to sign in, or at the service.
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

// The session of the sign-in was ended, without the game's doing.
class NativeLogoutMonitor {
public:
    struct Needs {
        IExternalAccountRepository& externalAccounts;
        const IUserCache& users;
        IUserState& userState;
        IProfileAccess& profiles;
        IAccount& account;
        ILogoutNotification& notification;
    };
    explicit NativeLogoutMonitor(Needs needs);

private:
    Routine OnAccountLoggedOut(std::string accountType);

    const Needs needs_;
    Fiber fiber_;
    const Connection loggedOut_;
};

// The service didn't take the sign-in's token.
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

// The service doesn't know this account any more. Where it was deleted on another device, the words
// of the player go here, too.
class GwsAuthenticationFailedMonitor {
public:
    GwsAuthenticationFailedMonitor(ICloudRequestRunner& requests, IAccount& account,
                                   ILogoutNotification& notification);

private:
    static Routine LogOut(IAccount* account, ILogoutNotification* notification, LeftPlayer leaver);

    const Connection answered_;
};

// Nobody is left half signed in to a detached account.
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

// What belongs to the player is synchronised unless the account is detached.
class DetachedAccountMonitor {
public:
    DetachedAccountMonitor(IAccount& account, const IExternalAccountRepository& externalAccounts,
                           ICloudSynchronizer& cloudSynchronizer);

private:
    const Connection loggedIn_;
};
