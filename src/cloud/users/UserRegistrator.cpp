/*
 * Sends the data of the externally signed-in player to the service, and stores the account that
 * comes back. Synchronize and CreateOrUpdateUser share RunRequest, which builds the data, sends it
 * and classifies the answer. OnNewData then stores the user together with the hash of what was
 * sent, and this hash lets Synchronize skip data that hasn't changed. The player can sign out or
 * switch accounts while a request is running, so a successful answer is compared with the current
 * sign-in before it's stored.
 */
#include "UserRegistrator.h"

#include "IExternalAccountRepository.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"

namespace UserSynchronization {
static constexpr LogCategory userRegistration{"UserSynchronization"};

UserRegistrator::UserRegistrator(ICloudSynchronizer& cloudSynchronizer,
                                 IRequestFactory& requestFactory,
                                 const IExternalAccountRepository& externalAccounts,
                                 PersistedStateHandler& state)
    : cloudSynchronizer_(cloudSynchronizer),
      requestFactory_(requestFactory),
      externalAccounts_(externalAccounts),
      state_(state) {
    // UnfinishedDeletion and GoogleRefreshCloudSynchronizable must run before this, so they have a
    // higher priority.
    cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
}

// ---------------------------------------------------------------- the player's data
std::optional<ExternalUser> UserRegistrator::SignedInUser(const std::string& accountType) const {
    // A named type is looked up among all registered accounts, because the new account of a
    // migration needn't be the current one yet.
    if (accountType.empty())
        return externalAccounts_.IsSessionValid() ? externalAccounts_.GetUser() : std::nullopt;
    for (const IExternalAccount* const one : externalAccounts_.GetRegisteredAccountTypes())
        if (one->AccountType() == accountType && one->IsSessionValid()) return one->GetUser();
    return {};
}

std::optional<UserInformationDTO> UserRegistrator::BuildUserInfo(
    const std::string& accountType) const {
    const std::optional<ExternalUser> user = SignedInUser(accountType);
    if (!user) return {};
    std::vector<std::string> friendIds;
    for (const ExternalUser& one : externalAccounts_.GetFriendsUsers()) friendIds.push_back(one.Id);
    return UserInformationDTO{.AccessToken = user->AccessToken,
                              .ExternalId = user->Id,
                              .FriendIds = std::move(friendIds),
                              .DisplayName = user->DisplayName,
                              .AccountType = user->AccountType};
}

// Must include everything that can change while the player is signed in. Otherwise, Synchronize
// doesn't send the change.
std::string UserRegistrator::BuildHash(const UserInformationDTO& user) {
    // The order of the friends matters: ids 1 and 2 add "12", but 2 and 1 add "21", which counts
    // as a change and is sent again.
    std::string all = user.ExternalId.value_or("") + user.AccessToken.value_or("");
    if (user.FriendIds)
        for (const std::string& id : *user.FriendIds) all += id;
    return ToHex(ComputeHash(HashKind::Sha1, all + user.DisplayName.value_or("")));
}

// Adds the id of the earlier sign-in, so that the service finds the account.
void UserRegistrator::AddPreviousExternalId(UserInformationDTO& user) {
    // SetRegistered stores this id with each user, so it's only filled in here for a stored user
    // without one. An existing id is kept. If no user is stored either, the request goes out
    // without an earlier id.
    if (const CloudUser* const known = state_.GetUser(); known && !state_.GetPreviousExternalId())
        state_.SetPreviousExternalId(known->ExternalId);
    user.MigrateFromExternalId = state_.GetPreviousExternalId();
}

// ---------------------------------------------------------------- requests
Routine UserRegistrator::Synchronize(
    EnumeratorResult<std::optional<SynchronizationResult>> result) {
    if (!cloudSynchronizer_.IsSynchronizationEnabledForUserAuthenticatedSynchronisers()) co_return;
    const std::optional<UserInformationDTO> user = BuildUserInfo();
    // A renewed access token gives a different hash, for example, so the data is sent again
    // although the player is the same.
    if (!user || (state_.HasValidUser() && state_.GetUserHash() == BuildHash(*user))) co_return;
    const EnumeratorResult<SynchronizationResult> came;
    co_yield RunRequest({}, came);
    // Any other state leaves the result unset and the stored hash as it was, so a later call still
    // sees the difference and sends again.
    if (came.value.ResultState == ResultState::Success) result.value = came.value;
}

Routine UserRegistrator::CreateOrUpdateUser(CreateOrUpdateUserOptions options,
                                            EnumeratorResult<ResultState> result) {
    const EnumeratorResult<SynchronizationResult> came;
    co_yield RunRequest(std::move(options), came);
    // Success must be tested first: IsForSignedInUser dereferences the user in the answer, which
    // StateOf guarantees only for Success.
    const bool isLate =
        came.value.ResultState == ResultState::Success && !IsForSignedInUser(came.value);
    // A late answer is reported as Failed, so that the caller doesn't carry on with a player who
    // has left. OnNewData repeats the check and drops it.
    result.value = isLate ? ResultState::Failed : came.value.ResultState;
    OnNewData(came.value);
}

// NoError without a user counts as a failure.
static ResultState StateOf(const CloudResponse& response, const CreateOrUpdateUserResult& result) {
    switch (response.GetReturnCode()) {
        case ReturnCode::ExternalIDMigrationConflict: return ResultState::MigrationBlocked;
        // Kept apart from Success, which promises a user in the answer. OnNewData stores nothing
        // and raises no event for it.
        case ReturnCode::NoErrorAlreadyLatestVersion: return ResultState::AlreadyUpToDate;
        case ReturnCode::NoError:
            return result.User && !result.User->Id.empty() ? ResultState::Success
                                                           : ResultState::Failed;
        default: return ResultState::Failed;
    }
}

Routine UserRegistrator::RunRequest(CreateOrUpdateUserOptions options,
                                    EnumeratorResult<SynchronizationResult> result) {
    std::optional<UserInformationDTO> user = BuildUserInfo(options.AccountType);
    // The result keeps its default state, which is Failed.
    if (!user) co_return;  // the player has signed out in the meantime
    // BuildHash ignores the earlier id, so the hash stored after a migration equals the one that
    // Synchronize later computes without it.
    if (options.DoMigrate) AddPreviousExternalId(*user);
    auto request = requestFactory_.Create(Endpoints::CreateOrUpdateUser, {user});
    co_yield request.Execute();
    const CloudResponse& response = request.GetResponse();
    // Despite its name, this code is handled for every type of account. The stored user isn't
    // cleared here; that's left to the listeners.
    if (response.GetReturnCode() == ReturnCode::InvalidFacebookAccessToken)
        UserExpired.Raise(state_.GetUser());
    if (!response.WasSuccessful()) Log::Error(userRegistration, "{0}", response.GetErrorInfo());
    // Hashes the data that was sent, not the player's current data. If a name changes during the
    // request, the next Synchronize notices it.
    result.value = {request.GetResult(), BuildHash(*user), StateOf(response, request.GetResult())};
}

// ---------------------------------------------------------------- answers
// False if the result is for a player who is no longer signed in. It's then ignored.
bool UserRegistrator::IsForSignedInUser(const SynchronizationResult& result) const {
    const CloudUserDTO& came = *result.UserData.User;
    // Looks up the type given in the answer, so that an answer for a new sign-in is accepted even
    // if another account is still the current one.
    const std::optional<ExternalUser> user = SignedInUser(came.AccountType);
    return user && user->Id == came.ExternalId;
}

void UserRegistrator::OnNewData(const SynchronizationResult& result) {
    if (result.ResultState != ResultState::Success || !IsForSignedInUser(result)) return;
    const CloudUserDTO& came = *result.UserData.User;
    const CloudUser* const known = state_.GetUser();
    // Must be determined before SetRegistered, which replaces the user that known points to.
    // Without a known user, or with a different CloudId, the event is UserChanged.
    const bool isSame = known && known->CloudId == came.Id;
    const CloudUser user{came.Id,          came.ExternalId, came.AccountType,
                         came.DisplayName, came.AuthSecret, came.PushEnabled};
    // Stored before the event is raised, so that listeners who read the cache find the new user.
    // The pointer they get is to a local variable and is only valid during the call.
    state_.SetRegistered(user, result.UserHash);
    (isSame ? UserUpdated : UserChanged).Raise(&user);
}
}  // namespace UserSynchronization
