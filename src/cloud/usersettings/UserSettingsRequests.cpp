#include "UserSettingsRequests.h"

#include "UserSettingsLog.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/accounts/IAccount.h"
#include "cloud/client/ErrorMessages.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/SharedRecords.h"
#include "cloud/requests/UserSettingsDigest.h"
#include "persistence/settings/SynchronizationRoles.h"

#include <algorithm>

UserSettingsRequests::UserSettingsRequests(Needs needs, IApplicationLifeCycleEvents& lifeCycle)
    : needs_(needs), foreground_(lifeCycle.ApplicationWillEnterForeground.Connect([this] {
          hasDownloadedUserSettingsThisSession_ = false;
      })) {}

std::string UserSettingsRequests::UserId() const {
    const CloudUser* const user = needs_.account.GetCloudUser();
    return user ? user->CloudId : "";
}

bool UserSettingsRequests::HasOwnCopy() const {
    return needs_.cloudData.HasCachedData() && needs_.cloudData.Get().UserId == UserId();
}

bool UserSettingsRequests::ShouldPatch() const {
    return HasOwnCopy() && needs_.changes.AnyLocalChanges();
}

// ---------------------------------------------------------------- answers
CloudDataState UserSettingsRequests::StateOf(const CloudResponse& response,
                                             const UserSettingsResult& came) const {
    const bool isUsable =
        CameWhole(came) && (!came.UserSettings || came.UserSettings->UserId == UserId());
    if (!isUsable) return CloudDataState::Failed;
    if (!response.WasSuccessful())
        return response.GetReturnCode() == ReturnCode::NotLatestVersion && came.UserSettings
                   ? CloudDataState::NotLatestVersion
                   : CloudDataState::Failed;
    return came.UserSettings ? CloudDataState::Success : CloudDataState::NoDataInCloud;
}

Routine UserSettingsRequests::Ask(CloudRequest<UserSettingsResult> request,
                                  EnumeratorResult<CloudDataResult> result) {
    co_yield request.Execute();
    const CloudResponse& response = request.GetResponse();
    result.value = {StateOf(response, request.GetResult()), response.GetReturnCode(),
                    request.GetResult()};
    if (result.value.State == CloudDataState::Failed)
        Log::Info(cloudSettingsLog, "The cloud's settings: return code {0}, error info: {1}",
                  ErrorMessages::NameOf(response.GetReturnCode()), response.GetErrorInfo());
}

Routine UserSettingsRequests::GetCloudData(EnumeratorResult<CloudDataResult> result) {
    co_yield Ask(needs_.requestFactory.Create(Endpoints::UserSettingsGet, {}), result);
    if (result.value.State == CloudDataState::Success) hasDownloadedUserSettingsThisSession_ = true;
}

// ---------------------------------------------------------------- changes
// With the state that it's made of: who finds one on the disk finds the other, too.
void UserSettingsRequests::KeepChange() {
    needs_.localData.Save();
    if (!HasOwnCopy()) {
        const UserSettingsDTO own{.PrivateSettings = needs_.localData.GetPrivateSettings(),
                                  .PublicSettings = needs_.localData.GetPublicSettings(),
                                  .UserId = UserId()};
        return sent_.Keep(SentChangeKind::Creation, UserId(),
                          JsonSerializer::ObjectToHashtable(UserSettingsParameters{own}));
    }
    UserSettingsPatchParameters patch{.UserId = UserId(),
                                      .Version = needs_.cloudData.Get().Version};
    needs_.changes.GetChanges(patch.Set, patch.Unset);
    Log::Info(cloudSettingsLog, "PATCH SET: {0}", JsonSerializer::Encode(patch.Set, 2));
    Log::Info(cloudSettingsLog, "PATCH UNSET: {0}", JsonSerializer::Encode(patch.Unset, 2));
    sent_.Keep(SentChangeKind::Patch, UserId(), JsonSerializer::ObjectToHashtable(patch));
}

// Whether the service may have done it all the same.
static bool LeavesDoubts(int returnCode) {
    constexpr int unclear[] = {ReturnCode::NoError, ReturnCode::UnexpectedError,
                               ReturnCode::ClientConnectionError};
    return std::ranges::count(unclear, returnCode) > 0;
}

Routine UserSettingsRequests::SendChange(EnumeratorResult<CloudDataResult> result) {
    result.value = {};
    const std::string user = UserId();
    const bool isNew = !HasUnansweredChange();
    if (isNew) KeepChange();
    const EnumeratorResult<WriteResult> saved;
    co_yield KorvanePlayerPrefs::WriteNow(saved);
    if (saved.value.written && user == UserId()) {
        const Json& parameters = sent_.Parameters();
        const auto as = [&]<class T>(T read) {
            return JsonSerializer::ApplyHashtableToObject(read, parameters);
        };
        IRequestFactory& requests = needs_.requestFactory;
        co_yield Ask(
            sent_.For(user) == SentChangeKind::Creation
                ? requests.Create(Endpoints::UserSettingsCreate, as(UserSettingsParameters()))
                : requests.Create(Endpoints::UserSettingsPath, as(UserSettingsPatchParameters())),
            result);
        if (result.value.State == CloudDataState::NoDataInCloud)
            result.value.State = CloudDataState::Failed;
    }
    // Only what has never been without an answer is certainly not done.
    const CloudDataState state = result.value.State;
    if (state == CloudDataState::NotLatestVersion ||
        (isNew && state == CloudDataState::Failed && !LeavesDoubts(result.value.ReturnCode)))
        ChangeIsDone();
}
