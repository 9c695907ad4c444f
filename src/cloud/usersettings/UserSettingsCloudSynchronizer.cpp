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
    return needs_.compatibility.IsBlocked() || endsWithOtherPlayer_;
}

Routine UserSettingsCloudSynchronizer::SyncInternal(EnumeratorResult<bool> result) {
    result.value = false;
    if (IsBlocked()) co_return Log::Warning(cloudSettingsLog, "Syncing is blocked");
    co_yield NextStep;
    if (!needs_.account.IsUserLoggedIn()) co_return;
    const UserSettingsRequests& requests = needs_.requests;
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
        co_yield needs_.requests.SendChange(answer);
        const auto& copy = answer.value.UserSettingsContainer.UserSettings;
        if (answer.value.State == CloudDataState::Success) {
            needs_.cloudData.Set(copy);
            needs_.userStore.SetAttachedUserId(copy->UserId);
            needs_.requests.ForgetChange();
            result.value = true;
        }
        if (answer.value.State != CloudDataState::NotLatestVersion) break;
        co_yield Merge(*copy);
        result.value = true;
        if (!needs_.requests.ShouldPatch()) break;
    }
    needs_.compatibility.UpdateState(answer);
}

Routine UserSettingsCloudSynchronizer::Download(EnumeratorResult<bool> result) {
    Log::Info(cloudSettingsLog, needs_.requests.HasOwnCopy()
                                    ? "Downloading cloud data for this session..."
                                    : "No cached cloud data, downloading first time data...");
    const EnumeratorResult<CloudDataResult> answer;
    co_yield needs_.requests.GetCloudData(answer);
    needs_.compatibility.UpdateState(answer);
    if (answer.value.State == CloudDataState::NoDataInCloud) {
        Log::Info(cloudSettingsLog,
                  "Data for this user does not yet exist in the cloud, creating data in cloud");
        if (needs_.requests.HasOwnCopy()) needs_.cloudData.Set({});
        co_yield SendChanges({});
    } else if (answer.value.State == CloudDataState::Success) {
        co_yield Merge(*answer.value.UserSettingsContainer.UserSettings);
        result.value = true;
    }
}

// Never mixes the documents of two players. If the version is older than the known one, the service
// has lost the changes since then, but the player keeps them.
Routine UserSettingsCloudSynchronizer::Merge(UserSettingsDTO userSettings) {
    const CloudUser* const user = needs_.account.GetCloudUser();
    if (!user || user->CloudId != userSettings.UserId) co_return;  // signed out meanwhile
    if (needs_.userStore.BelongsToOtherUser(*user)) {
        const EnumeratorResult<LoginPickResult> pick;
        co_yield needs_.selector.HandleSwitchingUser(std::move(userSettings), pick);
        endsWithOtherPlayer_ = pick == LoginPickResult::Continue;
        co_return;
    }
    const int known = needs_.requests.HasOwnCopy() ? needs_.cloudData.Get().Version : 0;
    if (known == userSettings.Version) co_return;
    if (known == 0 || known > userSettings.Version) needs_.cloudData.Set({});
    needs_.merger.MergeLocalWithData(userSettings);
    needs_.userStore.SetAttachedUserId(userSettings.UserId);
}
