#include "UserSettingsCloudSynchronizer.h"

#include "Compatibility.h"
#include "UserSettingsLog.h"
#include "UserStore.h"
#include "cloud/accounts/IAccount.h"
#include "persistence/settings/SynchronizationRoles.h"

Routine UserSettingsCloudSynchronizer::Synchronize(EnumeratorResult<bool> result) {
    if (syncInProgress_) {
        while (syncInProgress_) co_yield NextStep;
        co_return;
    }
    syncInProgress_ = true;
    co_yield OnExit([this] { syncInProgress_ = false; });
    co_yield SyncInternal(result);
}

bool UserSettingsCloudSynchronizer::IsBlocked() const {
    return services_.compatibility.IsBlocked() || isSwitchingPlayer_;
}

Routine UserSettingsCloudSynchronizer::SyncInternal(EnumeratorResult<bool> result) {
    result.value = false;
    if (IsBlocked()) co_return Log::Warning(cloudSettingsLog, "Syncing is blocked");
    co_yield NextStep;
    if (!services_.account.IsUserLoggedIn()) co_return;
    const UserSettingsRequests& requests = services_.requests;
    if (requests.HasUnansweredChange() || requests.ShouldPatch())
        co_yield SendChanges(result);
    else if (!requests.HasOwnCopy() || requests.ShouldPerformDownloadForThisSession())
        co_yield Download(result);
    if (result) SettingsSynced.Raise();
}

// If another device was faster, merges its changes first, then sends ours again.
Routine UserSettingsCloudSynchronizer::SendChanges(EnumeratorResult<bool> result) {
    const EnumeratorResult<CloudDataResult> answer;
    for (int attempt = 0; attempt < 2; ++attempt) {
        if (attempt > 0)
            Log::Info(cloudSettingsLog, "Local data too old. Merging new data and retrying patch.");
        co_yield services_.requests.SendChange(answer);
        const auto& copy = answer.value.UserSettingsContainer.UserSettings;
        if (answer.value.State == CloudDataState::Success) {
            services_.cloudData.Set(copy);
            services_.userStore.SetAttachedUserId(copy->UserId);
            services_.requests.DiscardChange();
            result.value = true;
        }
        if (answer.value.State != CloudDataState::NotLatestVersion) break;
        co_yield Merge(*copy);
        result.value = true;
        if (!services_.requests.ShouldPatch()) break;
    }
    services_.compatibility.UpdateState(answer);
}

Routine UserSettingsCloudSynchronizer::Download(EnumeratorResult<bool> result) {
    Log::Info(cloudSettingsLog, services_.requests.HasOwnCopy()
                                    ? "Downloading cloud data for this session..."
                                    : "No cached cloud data, downloading first time data...");
    const EnumeratorResult<CloudDataResult> answer;
    co_yield services_.requests.GetCloudData(answer);
    services_.compatibility.UpdateState(answer);
    if (answer.value.State == CloudDataState::NoDataInCloud) {
        Log::Info(cloudSettingsLog,
                  "Data for this user does not yet exist in the cloud, creating data in cloud");
        if (services_.requests.HasOwnCopy()) services_.cloudData.Set({});
        co_yield SendChanges({});
    } else if (answer.value.State == CloudDataState::Success) {
        co_yield Merge(*answer.value.UserSettingsContainer.UserSettings);
        result.value = true;
    }
}

// Never mixes the documents of two players. If the version is older than the known one, the service
// has lost the changes since then, but the player keeps them.
Routine UserSettingsCloudSynchronizer::Merge(UserSettingsDTO userSettings) {
    const CloudUser* const user = services_.account.GetCloudUser();
    if (!user || user->CloudId != userSettings.UserId) co_return;  // signed out meanwhile
    if (services_.userStore.BelongsToOtherUser(*user)) {
        const EnumeratorResult<LoginPickResult> pick;
        co_yield services_.selector.HandleSwitchingUser(std::move(userSettings), pick);
        isSwitchingPlayer_ = pick == LoginPickResult::Continue;
        co_return;
    }
    const int known = services_.requests.HasOwnCopy() ? services_.cloudData.Get().Version : 0;
    if (known == userSettings.Version) co_return;
    if (known == 0 || known > userSettings.Version) services_.cloudData.Set({});
    services_.merger.MergeLocalWithData(userSettings);
    services_.userStore.SetAttachedUserId(userSettings.UserId);
}
