#include "AccountOperations.h"

#include "AccountEvents.h"
#include "AccountLog.h"
#include "DeviceSynchronization.h"
#include "IProfileAccess.h"
#include "ISessionHandler.h"
#include "analytics/events/IAnalytics.h"
#include "cloud/users/IExternalAccountRepository.h"
#include "cloud/users/IFriends.h"
#include "cloud/users/IUserCache.h"
#include "cloud/users/IUserRegistrator.h"
#include "persistence/store/KorvanePlayerPrefs.h"

using UserSynchronization::ResultState;

// ---------------------------------------------------------------- signing in
Routine AccountOperations::SignIn(std::string accountType, EnumeratorResult<bool> result) {
    needs_.session.PushIgnoreAppResume();
    co_yield OnExit([&session = needs_.session] { session.PopIgnoreAppResume(); });
    co_yield needs_.externalAccounts.PerformLogin(std::move(accountType), result);
}

Routine AccountOperations::LogIn(std::string accountType, EnumeratorResult<bool> result) {
    result.value = false;
    co_yield needs_.devices.CreateOrUpdateDevice();
    if (!needs_.externalAccounts.IsSessionValid()) {
        const EnumeratorResult<bool> signedIn;
        co_yield SignIn(accountType, signedIn);
        if (!signedIn) co_return Log::Warning(accountLog, "Login {0} failed", accountType);
    }
    co_yield FinishDeletion();  // refused once another player is signed in
    const EnumeratorResult<ResultState> registered;
    co_yield needs_.registrator.CreateOrUpdateUser({}, registered);
    if (registered != ResultState::Success) {
        Log::Warning(accountLog, "Failed creating cloud user");
        co_yield needs_.externalAccounts.PerformLogout({.LogoutEverywhere = false}, {});
        co_return;
    }
    co_yield needs_.friends.UpdateFriendDataNow();
    needs_.profiles.ClearCachedCloudProfile();
    co_yield needs_.profiles.Synchronize({});  // gets the account's name and face
    result.value = true;
}

// ---------------------------------------------------------------- from one sign-in to another
Routine AccountOperations::SignOutSilently(std::string accountType) {
    return needs_.externalAccounts.PerformSilentLogout(
        {.LogoutEverywhere = false, .LogoutFromAccountType = std::move(accountType)}, {});
}

Routine AccountOperations::Migrate(std::string targetType, EnumeratorResult<MigrateResult> result) {
    using enum MigrateResult::StateEnum;
    result.value = {};
    const auto former = needs_.externalAccounts.GetLoggedInAccountType();
    if (!former || former == targetType) {
        result.value.State = former ? AlreadyLoggedInToThisAccountType : NotLoggedInExternally;
        co_return;
    }
    co_yield needs_.devices.CreateOrUpdateDevice();
    const EnumeratorResult<bool> signedIn;
    co_yield needs_.externalAccounts.PerformLogin(targetType, signedIn);
    if (!signedIn) {
        result.value.State = ExternalLoginFailed;
        co_return;
    }
    const EnumeratorResult<ResultState> registered;
    co_yield needs_.registrator.CreateOrUpdateUser({.DoMigrate = true, .AccountType = targetType},
                                                   registered);
    if (registered == ResultState::AlreadyUpToDate) co_return;
    if (registered != ResultState::Success) {
        result.value.State =
            registered == ResultState::Failed ? GwsLoginFailed : AlreadyLoggedInToThisAccountType;
        co_yield SignOutSilently(targetType);
        co_return;
    }
    co_yield needs_.friends.UpdateFriendDataNow();
    needs_.profiles.ClearCachedCloudProfile();
    co_yield SignOutSilently(*former);
}

// ---------------------------------------------------------------- signing out
// If the external session has already ended, only signs the player out of the service.
Routine AccountOperations::LogOut(LogoutOptions options, EnumeratorResult<bool> result) {
    result.value = !needs_.externalAccounts.IsSessionValid() && needs_.users.HasValidUser();
    if (!result) {
        const ExternalAccountsSynchronization::LogoutOptions external{.LogoutEverywhere =
                                                                          options.LogoutEverywhere};
        co_yield options.SilentLogout
            ? needs_.externalAccounts.PerformSilentLogout(external, result)
            : needs_.externalAccounts.PerformLogout(external, result);
    }
    if (!result) co_return;
    // Saves the end of the external session before asking the service. If the game is killed now,
    // the next start completes the sign-out. A silent sign-out isn't the player's own action, so it
    // mustn't overwrite newer progress from another machine.
    co_yield options.SilentLogout ? KorvanePlayerPrefs::WriteOwnWork({})
                                  : KorvanePlayerPrefs::WriteNow({});
    co_yield needs_.userState.ClearUser({.LogoutEverywhere = options.LogoutEverywhere});
    needs_.profiles.ClearCache();
    needs_.friends.ResetData();
}

// Asks the service for the deletion last, because after that it refuses all requests of this user.
Routine AccountOperations::DeleteUser(EnumeratorResult<DeleteUserResponse> result) {
    result.value = {};
    if (!needs_.users.HasValidUser()) co_return;
    const CloudUser user = *needs_.users.GetUser();
    isDeleting_ = true;
    co_yield OnExit([this] { isDeleting_ = false; });
    needs_.deletion.Note(user);
    KorvanePlayerPrefs::WriteWithThisFrame();  // the player's own decision, so it mustn't be lost
    const EnumeratorResult<bool> loggedOut;
    co_yield LogOut({.SilentLogout = true}, loggedOut);
    if (!loggedOut) {
        needs_.deletion.ForgetNote();
        result.value.error = "Logout failed";
        co_return ReportDeleteAccountFail(result.value.error, user);
    }
    result.value.logoutSucceeded = true;
    co_yield AskForDeletion(user, result);
}

Routine AccountOperations::AskForDeletion(CloudUser user,
                                          EnumeratorResult<DeleteUserResponse> result) {
    const EnumeratorResult<UserSynchronization::DeleteUserResult> deleted;
    co_yield needs_.deletion.DeleteUser(user, deleted);
    result.value.deleteUserSucceeded = deleted.value.succeed;
    result.value.error = deleted.value.error;
    if (!deleted.value.succeed) co_return ReportDeleteAccountFail(result.value.error, user);
    // Do this before logging the event, because it deletes all events that are waiting to be sent.
    KorvanePlayerPrefs::ForgetPlayer({user.ExternalId, user.CloudId});
    needs_.analytics.LogEvent(DeleteAccountSucceedAnalyticEvent(user.AccountType));
}

bool AccountOperations::IsSignedInAgain(const CloudUser& user) const {
    const auto signedIn =
        needs_.externalAccounts.IsSessionValid() ? needs_.externalAccounts.GetUser() : std::nullopt;
    return signedIn && signedIn->Id == user.ExternalId && signedIn->AccountType == user.AccountType;
}

// Players who have signed in again keep their account.
Routine AccountOperations::FinishDeletion() {
    while (isDeleting_) co_yield NextStep;
    const auto leaving = needs_.deletion.Noted();
    if (!leaving) co_return;
    if (IsSignedInAgain(*leaving)) co_return needs_.deletion.ForgetNote();
    isDeleting_ = true;
    co_yield OnExit([this] { isDeleting_ = false; });
    const CloudUser* const user = needs_.users.GetUser();
    if (user && user->CloudId == leaving->CloudId) co_yield LogOut({.SilentLogout = true}, {});
    co_yield AskForDeletion(*leaving, {});
}

void AccountOperations::ReportDeleteAccountFail(const std::string& why, const CloudUser& user) {
    needs_.analytics.LogEvent(DeleteAccountFailedAnalyticEvent(why, user.AccountType));
}
