// Creates and connects the player's account, and everything that monitors it.
#pragma once
#include "Account.h"
#include "AccountMonitors.h"
#include "ISessionHandler.h"
#include "cloud/sync/ICloudSynchronizer.h"

struct IUserCache;

class ActivitySessionHandler : public ISessionHandler {
public:
    void PushIgnoreAppResume() override;
    void PopIgnoreAppResume() override;
};

// Finishes an interrupted account deletion before the synchronisation can register another player.
class UnfinishedDeletion : public ICloudSynchronizable {
public:
    UnfinishedDeletion(ICloudSynchronizer& cloudSynchronizer, AccountOperations& operations)
        : operations_(operations) {
        constexpr int beforeAnybodyIsRegistered = 1;
        cloudSynchronizer.RegisterCloudSynchronizable(*this, beforeAnybodyIsRegistered);
    }
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    SynchronizationFrequency GetSynchronizationFrequency() const override {
        return SynchronizationFrequency::Resume;
    }
    Routine SynchronizeAny(EnumeratorResult<std::any>) override {
        return operations_.FinishDeletion();
    }
    void OnNewDataAny(const std::any&) override {}

private:
    AccountOperations& operations_;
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
    UnfinishedDeletion unfinishedDeletion_;

public:
    Account account;

private:
    NativeLogoutMonitor nativeLogouts_;
    UserExpirationMonitor expirations_;
    GwsAuthenticationFailedMonitor authenticationFailures_;
    PartialDetachedAccountLoginMonitor partialLogins_;
    DetachedAccountMonitor detachedAccounts_;
};
