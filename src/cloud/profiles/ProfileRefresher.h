// The player may choose another name and face on another device. So each run asks for them again,
// and whoever signs in on a new one is known there at once.
#pragma once
#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/IProfileAccess.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "foundation/fibers/fiber.h"

class ProfileRefresher final : public CloudSynchronizable<bool> {
public:
    ProfileRefresher(ICloudSynchronizer& cloudSynchronizer, ISynchronizationEvents& runs,
                     IAccount& account, IProfileAccess& profileAccess)
        : profileAccess_(profileAccess),
          started_(runs.SynchronizationStarted.Connect(
              [this] { profileAccess_.ClearCachedCloudProfile(); })),
          loggedIn_(account.LoggedIn.Connect(
              [this] { fetching_.Start(profileAccess_.Synchronize({})); })) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }

    // Players without an account have their profile on this device, or none.
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::User; }
    Routine Synchronize(EnumeratorResult<std::optional<bool>>) override {
        if (!profileAccess_.HasValidLocalProfile()) co_yield profileAccess_.Synchronize({});
    }
    void OnNewData(const bool&) override {}

private:
    IProfileAccess& profileAccess_;
    const Connection started_, loggedIn_;
    Fiber fetching_;
};
