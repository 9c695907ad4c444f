// How the player's account ends on this device, or altogether.
#pragma once
#include "IUserRegistrator.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "persistence/store/EncryptedSlot.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct IAnalytics;
struct IExternalAccountRepository;
struct IRequestFactory;
struct IUserEvents;
struct IUserNotification;

namespace UserSynchronization {
class PersistedStateHandler;

class UserState : public IUserState {
public:
    UserState(PersistedStateHandler& state, IUserEvents& events, IRequestFactory& requestFactory)
        : state_(state), events_(events), requestFactory_(requestFactory) {}

    // While one runs, another one ends at once.
    Routine ClearUser(LogoutOptions options) override;

private:
    PersistedStateHandler& state_;
    IUserEvents& events_;
    IRequestFactory& requestFactory_;
    bool isCurrentlyLoggingOut_ = false;
};

class GwsUserDeletion : public IUserDeletion {
public:
    GwsUserDeletion(IRequestFactory& requestFactory, std::string secret)
        : requestFactory_(requestFactory),
          slot_("UserAccounts", "LeavingUser", std::move(secret)) {}

    void Note(const CloudUser& user) override;
    std::optional<CloudUser> Noted() const override;
    void ForgetNote() override { slot_.Delete(); }
    Routine DeleteUser(CloudUser user, EnumeratorResult<DeleteUserResult> result) override;

private:
    IRequestFactory& requestFactory_;
    EncryptedSlot slot_;
    LocalStorageJSONObject<CloudUser> storage_{slot_};
};

// Ends the account where the way to sign in is gone, or its session.
class CloudUserCheckerSynchronizer : public ICloudSynchronizable {
public:
    struct Needs {
        IExternalAccountRepository& externalAccounts;
        const PersistedStateHandler& state;
        IUserState& userState;
        IUserNotification& notification;
        IAnalytics& analytics;
    };
    CloudUserCheckerSynchronizer(ICloudSynchronizer& cloudSynchronizer, Needs needs)
        : needs_(needs) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::User; }
    SynchronizationFrequency GetSynchronizationFrequency() const override {
        return SynchronizationFrequency::Resume;
    }
    Routine SynchronizeAny(EnumeratorResult<std::any>) override;
    void OnNewDataAny(const std::any&) override {}

private:
    const Needs needs_;
};
}  // namespace UserSynchronization
