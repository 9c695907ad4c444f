// The Harbour Pass as a way to sign in. Its session is renewed when the game starts, when the
// player returns to it, and after each level. Players who have withdrawn their consent are signed
// out then.
#pragma once
#include "GoogleSigninStorage.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "foundation/fibers/fiber.h"

struct IGoogleAccountUpdater {
    virtual ~IGoogleAccountUpdater() = default;
    virtual Routine TryUpdate() = 0;  // does nothing if nobody is signed in
};

class GoogleExternalAccount final : public IExternalAccount, public IGoogleAccountUpdater {
public:
    GoogleExternalAccount(IGoogleSignin& signin, IGoogleSigninStorage& storage,
                          IApplicationLifeCycleEvents& lifeCycle);

    std::string AccountType() const override { return "google"; }
    bool IsAccountSupportedOnPlatform() const override { return true; }
    bool HasValidUser() const override { return GetGoogleUser().has_value(); }
    bool IsInitialized() const override { return true; }
    bool IsSessionValid() const override { return HasValidUser() && storage_.GetSessionValidity(); }
    std::optional<ExternalUser> GetUser() const override;
    std::vector<ExternalUser> GetFriendsUsers() const override { return {}; }
    const std::optional<GoogleUser>& GetGoogleUser() const { return storage_.GetUser(); }

    Routine DoLogin(EnumeratorResult<bool> result) override;
    Routine DoLogout(LogoutOptions options, EnumeratorResult<bool> result) override;
    Routine DoSilentLogout(LogoutOptions options, EnumeratorResult<bool> result) override {
        return DoLogout(std::move(options), result);
    }
    Routine TryUpdate() override { return HasValidUser() ? Refresh() : DoNothing(); }

private:
    static Routine DoNothing() { co_return; }
    Routine Refresh();
    Routine SignOutRevoked();
    void RefreshLoginState();

    IGoogleSignin& signin_;
    IGoogleSigninStorage& storage_;
    Connection booted_, returned_;
    Fiber refreshing_;
};

// Runs before UserRegistrator sends the player's account to the service, which needs a fresh token.
// So it must have the same authentication mode and a higher priority.
class GoogleRefreshCloudSynchronizable final : public CloudSynchronizable<bool> {
public:
    static constexpr int priority = 1;

    explicit GoogleRefreshCloudSynchronizable(IGoogleAccountUpdater& updater) : updater_(updater) {}
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    Routine Synchronize(EnumeratorResult<std::optional<bool>>) override {
        return updater_.TryUpdate();
    }
    void OnNewData(const bool&) override {}

private:
    IGoogleAccountUpdater& updater_;
};
