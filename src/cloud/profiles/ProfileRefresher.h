// Makes sure that the player's profile is fetched again in each new session, because they may have
// changed it on another device. After a sign-in it's fetched at once, and again when the player's
// document has arrived, so that others see the right progress.
#pragma once
#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/IProfileAccess.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "foundation/fibers/fiber.h"
#include "persistence/settings/IUserSettings.h"

#include <utility>

class ProfileRefresher final : public CloudSynchronizable<bool> {
public:
    ProfileRefresher(ICloudSynchronizer& cloudSynchronizer, ISynchronizationEvents& runs,
                     IAccount& account, IProfileAccess& profileAccess, IUserSettings& userSettings)
        : profileAccess_(profileAccess),
          started_(runs.SynchronizationStarted.Connect(
              [this] { profileAccess_.ClearCachedCloudProfile(); })),
          loggedIn_(account.LoggedIn.Connect([this] {
              isWaitingForDocument_ = true;
              Fetch();
          })),
          documentReceived_(userSettings.SettingsSynced.Connect([this] {
              if (std::exchange(isWaitingForDocument_, false)) Fetch();
          })) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }

    // Players without an account have their profile on this device, or none, so there is nothing to
    // fetch.
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::User; }
    Routine Synchronize(EnumeratorResult<std::optional<bool>>) override {
        if (!profileAccess_.HasValidLocalProfile()) co_yield profileAccess_.Synchronize({});
    }
    void OnNewData(const bool&) override {}

private:
    void Fetch() { fetching_.Start(profileAccess_.Synchronize({})); }

    IProfileAccess& profileAccess_;
    bool isWaitingForDocument_ = false;
    const Connection started_, loggedIn_, documentReceived_;
    Fiber fetching_;
};
