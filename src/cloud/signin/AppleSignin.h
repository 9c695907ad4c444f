// Signs in with an account of the type "apple", and checks whether its credentials are still valid.
#pragma once
#include "IAppleAuthManager.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/members.h"
#include "persistence/store/ILocalStorage.h"

struct AppleUser {
    std::string UserId, Email, DisplayName, FirstName;
    std::string IdToken;  // in Base64

    void Members(MemberList& m) {
        m("userId", UserId);
        m("email", Email);
        m("displayName", DisplayName);
        m("firstName", FirstName);
        m("idToken", IdToken);
    }
};

struct IAppleSignin {
    struct LoginResult {
        std::optional<std::string> error;
        std::optional<AppleUser> appleUser;
    };

    virtual ~IAppleSignin() = default;
    virtual bool IsPlatformSupported() const = 0;
    virtual const std::optional<AppleUser>& GetAppleUser() const = 0;
    virtual bool HasValidCredentials() const = 0;
    virtual Routine Login(EnumeratorResult<LoginResult> result) = 0;
    virtual Routine Logout(EnumeratorResult<bool> result) = 0;
};

struct IAppleEvents {
    virtual ~IAppleEvents() = default;
    Event<> AccountLoggedOut;  // the player has withdrawn their consent
};

// Stores who is signed in on this device.
class AppleUserStorage {
public:
    struct PersistableState {
        std::optional<::AppleUser> AppleUser;
        bool HasValidCredentials = false;

        void Members(MemberList& m) {
            m("appleUser", AppleUser);
            m("hasValidCredentials", HasValidCredentials);
        }
    };

    explicit AppleUserStorage(ILocalStorageObject<PersistableState>& slot)
        : slot_(slot), state_(slot.Load()) {}

    void SetAppleUser(std::optional<AppleUser> user);
    const std::optional<AppleUser>& GetAppleUser() const { return state_.AppleUser; }
    void SetCredentialValidity(bool valid);
    bool HasValidCredentials() const { return state_.HasValidCredentials; }

private:
    ILocalStorageObject<PersistableState>& slot_;
    PersistableState state_;
};

// Checks the credentials when the player returns to the game, and is notified if they are revoked.
class CredentialsMonitor final : public IAppleEvents {
public:
    CredentialsMonitor(IAppleAuthManager& manager, AppleUserStorage& storage,
                       IApplicationLifeCycleEvents& lifeCycle);

    void StartMonitoring();
    void StopMonitoring() { manager_.SetCredentialsRevokedCallback({}); }
    Routine UpdateCredentials(std::string userId);

private:
    void OnRevoked(const std::string& message);

    IAppleAuthManager& manager_;
    AppleUserStorage& storage_;
    Connection returned_;
    Fiber fiber_;
};

class QuillanAppleSignin final : public IAppleSignin {
public:
    QuillanAppleSignin(IAppleAuthManager& manager, AppleUserStorage& storage,
                       CredentialsMonitor& monitor);

    bool IsPlatformSupported() const override { return true; }
    const std::optional<AppleUser>& GetAppleUser() const override {
        return storage_.GetAppleUser();
    }
    bool HasValidCredentials() const override { return storage_.HasValidCredentials(); }
    Routine Login(EnumeratorResult<LoginResult> result) override;
    Routine Logout(EnumeratorResult<bool> result) override;

private:
    Routine KeepUpdating();

    IAppleAuthManager& manager_;
    AppleUserStorage& storage_;
    CredentialsMonitor& monitor_;
    Fiber updating_;
};
