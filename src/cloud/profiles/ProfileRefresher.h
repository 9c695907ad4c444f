// The player may choose another name and face on another device. So each run asks for them again,
// and whoever signs in on a new one is known there as soon as their progress has come.
#pragma once
#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/IProfileAccess.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "foundation/fibers/fiber.h"
#include "persistence/settings/IUserSettings.h"

class ProfileRefresher final : public CloudSynchronizable<bool> {
public:
    ProfileRefresher(ICloudSynchronizer& cloudSynchronizer, ISynchronizationEvents& runs,
                     IAccount& account, IProfileAccess& profileAccess, IUserSettings& userSettings)
        : profileAccess_(profileAccess),
          userSettings_(userSettings),
          started_(runs.SynchronizationStarted.Connect(
              [this] { profileAccess_.ClearCachedCloudProfile(); })),
          loggedIn_(account.LoggedIn.Connect([this] { fetching_.Start(SynchronizeAll()); })) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }

    // Players without an account have their profile on this device, or none.
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::User; }
    Routine Synchronize(EnumeratorResult<std::optional<bool>>) override {
        if (!profileAccess_.HasValidLocalProfile()) co_yield profileAccess_.Synchronize({});
    }
    void OnNewData(const bool&) override {}

private:
    // Others see the player's progress, which comes with the document.
    Routine SynchronizeAll() {
        co_yield userSettings_.SyncUserSettingsAndWaitForFinish();
        co_yield profileAccess_.Synchronize({});
    }

    IProfileAccess& profileAccess_;
    IUserSettings& userSettings_;
    const Connection started_, loggedIn_;
    Fiber fetching_;
};
