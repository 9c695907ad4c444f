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

UserSettingsRequests::UserSettingsRequests(Services needs, IApplicationLifeCycleEvents& lifeCycle)
    : services_(needs), returnedToGame_(lifeCycle.ApplicationWillEnterForeground.Connect([this] {
          hasDownloadedUserSettingsThisSession_ = false;
      })) {}

std::string UserSettingsRequests::UserId() const {
    const CloudUser* const user = services_.account.GetCloudUser();
    return user ? user->CloudId : "";
}

bool UserSettingsRequests::HasOwnCopy() const {
    return services_.cloudData.HasCachedData() && services_.cloudData.Get().UserId == UserId();
}

bool UserSettingsRequests::ShouldPatch() const {
    return HasOwnCopy() && services_.changeDetector.AnyLocalChanges();
}

// ---------------------------------------------------------------- answers
CloudDataState UserSettingsRequests::StateOf(const CloudResponse& response,
                                             const UserSettingsResult& came) const {
    const bool isUsable =
        IsIntact(came) && (!came.UserSettings || came.UserSettings->UserId == UserId());
    if (!isUsable) return CloudDataState::Failed;
    if (!response.WasSuccessful())
        return response.GetReturnCode() == ReturnCode::NotLatestVersion && came.UserSettings
                   ? CloudDataState::NotLatestVersion
                   : CloudDataState::Failed;
    return came.UserSettings ? CloudDataState::Success : CloudDataState::NoDataInCloud;
}

// Messages about failures get the return code and the service's error.
const UserSettingsRequests::Texts
    UserSettingsRequests::getTexts =
        {"", "No data in cloud, creating...", "",
         "Failed downloading cloud data. Return code {0}, Error info: {1}"},
    UserSettingsRequests::createTexts =
        {"Successfully created user settings in the cloud.", "",
         "Did not have most recent version of cloud settings",
         "Failed creating user settings in the cloud. Return code {0}, Error Info: {1}"},
    UserSettingsRequests::patchTexts = {"Received latest version of cloud settings.", "",
                                        "Did not have most recent version of cloud settings",
                                        "Failed patching cloud settings. Return code {0}"};

Routine UserSettingsRequests::SendRequest(CloudRequest<UserSettingsResult> request, Texts texts,
                                          EnumeratorResult<CloudDataResult> result) {
    co_yield request.Execute();
    const CloudResponse& response = request.GetResponse();
    const CloudDataState state = StateOf(response, request.GetResult());
    result.value = {state, response.GetReturnCode(), request.GetResult()};
    const char* const text = state == CloudDataState::Success            ? texts.success
                             : state == CloudDataState::NoDataInCloud    ? texts.noDataInCloud
                             : state == CloudDataState::NotLatestVersion ? texts.notLatestVersion
                                                                         : texts.failure;
    if (*text)
        Log::Info(cloudSettingsLog, text, ErrorMessages::NameOf(response.GetReturnCode()),
                  response.GetErrorInfo());
}

Routine UserSettingsRequests::GetCloudData(EnumeratorResult<CloudDataResult> result) {
    co_yield SendRequest(services_.requestFactory.Create(Endpoints::UserSettingsGet, {}), getTexts,
                         result);
    if (result.value.State == CloudDataState::Success) hasDownloadedUserSettingsThisSession_ = true;
}

// ---------------------------------------------------------------- changes
// Saves the document together with the change, so that the disk has both or neither.
void UserSettingsRequests::StoreChange() {
    services_.localData.Save();
    if (!HasOwnCopy()) {
        const UserSettingsDTO own{.PrivateSettings = services_.localData.GetPrivateSettings(),
                                  .PublicSettings = services_.localData.GetPublicSettings(),
                                  .UserId = UserId()};
        return sentChange_.Store(SentChangeKind::Creation, UserId(),
                                 JsonSerializer::ObjectToHashtable(UserSettingsParameters{own}));
    }
    UserSettingsPatchParameters patch{.UserId = UserId(),
                                      .Version = services_.cloudData.Get().Version};
    services_.changeDetector.GetChanges(patch.Set, patch.Unset);
    Log::Info(cloudSettingsLog, "PATCH SET: {0}", JsonSerializer::Encode(patch.Set, 2));
    Log::Info(cloudSettingsLog, "PATCH UNSET: {0}", JsonSerializer::Encode(patch.Unset, 2));
    sentChange_.Store(SentChangeKind::Patch, UserId(), JsonSerializer::ObjectToHashtable(patch));
}

// True if the service may have applied the change in spite of this code.
static bool IsOutcomeUnknown(int returnCode) {
    constexpr int unclear[] = {ReturnCode::NoError, ReturnCode::UnexpectedError,
                               ReturnCode::ClientConnectionError};
    return std::ranges::count(unclear, returnCode) > 0;
}

Routine UserSettingsRequests::SendStoredChange(EnumeratorResult<CloudDataResult> result) {
    const Json& parameters = sentChange_.Parameters();
    if (sentChange_.For(UserId()) == SentChangeKind::Patch) {
        UserSettingsPatchParameters patch;
        JsonSerializer::ApplyHashtableToObject(patch, parameters);
        return SendRequest(services_.requestFactory.Create(Endpoints::UserSettingsPatch, patch),
                           patchTexts, result);
    }
    UserSettingsParameters whole;
    JsonSerializer::ApplyHashtableToObject(whole, parameters);
    return SendRequest(services_.requestFactory.Create(Endpoints::UserSettingsCreate, whole),
                       createTexts, result);
}

Routine UserSettingsRequests::SendChange(EnumeratorResult<CloudDataResult> result) {
    result.value = {};
    const std::string user = UserId();
    const bool isNew = !HasUnansweredChange();
    if (isNew) StoreChange();
    const EnumeratorResult<WriteResult> saved;
    co_yield KorvanePlayerPrefs::WriteUnlessNewerElsewhere(saved);
    if (user != UserId()) co_return;
    CloudDataState& state = result.value.State;
    if (!saved.value.written) {
        if (!isNew) co_return;
        // The change wasn't sent. Progress from other machines is still fetched.
        DiscardChange();
        co_yield GetCloudData(result);
        if (state == CloudDataState::Success) state = CloudDataState::NotLatestVersion;
        co_return;
    }
    co_yield SendStoredChange(result);
    if (state == CloudDataState::NoDataInCloud) state = CloudDataState::Failed;
    // Forget the change if it certainly wasn't applied. An earlier attempt without an answer may
    // have been successful.
    if (state == CloudDataState::NotLatestVersion ||
        (isNew && state == CloudDataState::Failed && !IsOutcomeUnknown(result.value.ReturnCode)))
        DiscardChange();
}
