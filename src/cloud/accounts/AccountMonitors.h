// Sign the player out when their session was ended elsewhere: by the external account, or by the
// service.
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

// The session of the external account was ended outside the game.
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

// The service no longer accepts the token of the sign-in.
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

// The service refuses the account. If it was deleted on another device, the player's support
// messages, pictures and drafts are also deleted here.
class GwsAuthenticationFailedMonitor {
public:
    GwsAuthenticationFailedMonitor(ICloudRequestRunner& requests, IAccount& account,
                                   ILogoutNotification& notification);

private:
    static Routine LogOut(IAccount* account, ILogoutNotification* notification,
                          DeletedPlayer leaver);

    const Connection answered_;
};

// Ends the session of a detached account if the player isn't signed in to the service as well.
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

// Synchronises the player's data unless the account is detached.
class DetachedAccountMonitor {
public:
    DetachedAccountMonitor(IAccount& account, const IExternalAccountRepository& externalAccounts,
                           ICloudSynchronizer& cloudSynchronizer);

private:
    const Connection loggedIn_;
};
