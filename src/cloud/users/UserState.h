// Signs the player out of their account on the service, or deletes it.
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

    // Does nothing if another call is still running.
    Routine ClearUser(LogoutOptions options) override;

private:
    PersistedStateHandler& state_;
    // The registrator's events, so that listeners hear of sign-ins and sign-outs from one object.
    IUserEvents& events_;
    IRequestFactory& requestFactory_;
    // Set until the running ClearUser ends. A second call returns at once without waiting, so the
    // user may still be stored afterwards. Whoever needs them gone must wait for that, as
    // CloudUserCheckerSynchronizer does.
    bool isCurrentlyLoggingOut_ = false;
};

// Keeps the account in a slot of its own, so that it survives PersistedStateHandler::Clear.
class GwsUserDeletion : public IUserDeletion {
public:
    GwsUserDeletion(IRequestFactory& requestFactory, std::string secret)
        : requestFactory_(requestFactory),
          slot_("UserAccounts", "LeavingUser", std::move(secret)) {}

    void SetPendingUser(const CloudUser& user) override;
    // Also empty if the stored CloudId is empty.
    std::optional<CloudUser> GetPendingUser() const override;
    void ClearPendingUser() override { slot_.Delete(); }
    // Takes the user by value, because the routine continues after the call has returned.
    Routine DeleteUser(CloudUser user, EnumeratorResult<DeleteUserResult> result) override;

private:
    IRequestFactory& requestFactory_;
    // Must be declared before storage_, which is initialised with it.
    EncryptedSlot slot_;
    LocalStorageJSONObject<CloudUser> storage_{slot_};
};

// Signs the player out if the game no longer supports their kind of account, or if its session has
// ended.
class CloudUserCheckerSynchronizer : public ICloudSynchronizable {
public:
    struct Services {
        IExternalAccountRepository& externalAccounts;
        // Const, because this class only reads the state. Changes go through userState, which also
        // tells the service and the listeners.
        const PersistedStateHandler& state;
        IUserState& userState;
        IUserNotification& notification;
        IAnalytics& analytics;
    };
    CloudUserCheckerSynchronizer(ICloudSynchronizer& cloudSynchronizer, Services needs)
        : services_(needs) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::User; }
    SynchronizationFrequency GetSynchronizationFrequency() const override {
        return SynchronizationFrequency::Resume;
    }
    Routine SynchronizeAny(EnumeratorResult<std::any>) override;
    // Nothing to do: SynchronizeAny acts directly and never sets a result.
    void OnNewDataAny(const std::any&) override {}

private:
    const Services services_;
};
}  // namespace UserSynchronization
