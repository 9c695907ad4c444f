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
    services_.session.PushIgnoreAppResume();
    co_yield OnExit([&session = services_.session] { session.PopIgnoreAppResume(); });
    co_yield services_.externalAccounts.PerformLogin(std::move(accountType), result);
}

Routine AccountOperations::LogIn(std::string accountType, EnumeratorResult<bool> result) {
    result.value = false;
    co_yield services_.devices.CreateOrUpdateDevice();
    if (!services_.externalAccounts.IsSessionValid()) {
        const EnumeratorResult<bool> signedIn;
        co_yield SignIn(accountType, signedIn);
        if (!signedIn) co_return Log::Warning(accountLog, "Login {0} failed", accountType);
    }
    co_yield FinishDeletion();  // the service refuses this once the new player is registered
    const EnumeratorResult<ResultState> registered;
    co_yield services_.registrator.CreateOrUpdateUser({}, registered);
    if (registered != ResultState::Success) {
        Log::Warning(accountLog, "Failed creating cloud user");
        co_yield services_.externalAccounts.PerformLogout({.LogoutEverywhere = false}, {});
        co_return;
    }
    co_yield services_.friends.UpdateFriendDataNow();
    services_.profiles.ClearCachedCloudProfile();
    co_yield services_.profiles.Synchronize({});  // fetches the player's name and face
    result.value = true;
}

// ---------------------------------------------------------------- switching accounts
Routine AccountOperations::SignOutSilently(std::string accountType) {
    return services_.externalAccounts.PerformSilentLogout(
        {.LogoutEverywhere = false, .LogoutFromAccountType = std::move(accountType)}, {});
}

Routine AccountOperations::Migrate(std::string targetType, EnumeratorResult<MigrateResult> result) {
    using enum MigrateResult::StateEnum;
    result.value = {};
    const auto former = services_.externalAccounts.GetLoggedInAccountType();
    if (!former || former == targetType) {
        result.value.State = former ? AlreadyLoggedInToThisAccountType : NotLoggedInExternally;
        co_return;
    }
    co_yield services_.devices.CreateOrUpdateDevice();
    const EnumeratorResult<bool> signedIn;
    co_yield services_.externalAccounts.PerformLogin(targetType, signedIn);
    if (!signedIn) {
        result.value.State = ExternalLoginFailed;
        co_return;
    }
    const EnumeratorResult<ResultState> registered;
    co_yield services_.registrator.CreateOrUpdateUser(
        {.DoMigrate = true, .AccountType = targetType}, registered);
    if (registered == ResultState::AlreadyUpToDate) co_return;
    if (registered != ResultState::Success) {
        result.value.State =
            registered == ResultState::Failed ? GwsLoginFailed : AlreadyLoggedInToThisAccountType;
        co_yield SignOutSilently(targetType);
        co_return;
    }
    co_yield services_.friends.UpdateFriendDataNow();
    services_.profiles.ClearCachedCloudProfile();
    co_yield SignOutSilently(*former);
}

// ---------------------------------------------------------------- signing out
// If the external session has already ended, only signs the player out of the service.
Routine AccountOperations::LogOut(LogoutOptions options, EnumeratorResult<bool> result) {
    result.value = !services_.externalAccounts.IsSessionValid() && services_.users.HasValidUser();
    if (!result) {
        const ExternalAccountsSynchronization::LogoutOptions external{.LogoutEverywhere =
                                                                          options.LogoutEverywhere};
        co_yield options.SilentLogout
            ? services_.externalAccounts.PerformSilentLogout(external, result)
            : services_.externalAccounts.PerformLogout(external, result);
    }
    if (!result) co_return;
    // Saves the end of the external session before asking the service. If the game is killed now,
    // the next start completes the sign-out. Players usually haven't asked for a silent sign-out,
    // so it mustn't overwrite newer progress from another machine.
    co_yield options.SilentLogout ? KorvanePlayerPrefs::WriteUnlessNewerElsewhere({})
                                  : KorvanePlayerPrefs::WriteNow({});
    co_yield services_.userState.ClearUser({.LogoutEverywhere = options.LogoutEverywhere});
    services_.profiles.ClearCache();
    services_.friends.ResetData();
}

// Asks the service for the deletion last, because after that it refuses all requests of this user.
Routine AccountOperations::DeleteUser(EnumeratorResult<DeleteUserResponse> result) {
    result.value = {};
    if (!services_.users.HasValidUser()) co_return;
    const CloudUser user = *services_.users.GetUser();
    isDeleting_ = true;
    co_yield OnExit([this] { isDeleting_ = false; });
    services_.deletion.SetPendingUser(user);
    KorvanePlayerPrefs::WriteAtFrameEnd();  // the player's own decision, so it mustn't be lost
    const EnumeratorResult<bool> loggedOut;
    co_yield LogOut({.SilentLogout = true}, loggedOut);
    if (!loggedOut) {
        services_.deletion.ClearPendingUser();
        result.value.error = "Logout failed";
        co_return ReportDeleteAccountFail(result.value.error, user);
    }
    result.value.logoutSucceeded = true;
    co_yield RequestDeletion(user, result);
}

Routine AccountOperations::RequestDeletion(CloudUser user,
                                           EnumeratorResult<DeleteUserResponse> result) {
    const EnumeratorResult<UserSynchronization::DeleteUserResult> deleted;
    co_yield services_.deletion.DeleteUser(user, deleted);
    result.value.deleteUserSucceeded = deleted.value.succeed;
    result.value.error = deleted.value.error;
    if (!deleted.value.succeed) co_return ReportDeleteAccountFail(result.value.error, user);
    // Do this before logging the event, because it deletes all events that are waiting to be sent.
    KorvanePlayerPrefs::DeletePlayerData({user.ExternalId, user.CloudId});
    services_.analytics.LogEvent(DeleteAccountSucceedAnalyticEvent(user.AccountType));
}

bool AccountOperations::IsSignedInAgain(const CloudUser& user) const {
    const auto signedIn = services_.externalAccounts.IsSessionValid()
                              ? services_.externalAccounts.GetUser()
                              : std::nullopt;
    return signedIn && signedIn->Id == user.ExternalId && signedIn->AccountType == user.AccountType;
}

// Players who have signed in again keep their account.
Routine AccountOperations::FinishDeletion() {
    while (isDeleting_) co_yield NextStep;
    const auto leaving = services_.deletion.GetPendingUser();
    if (!leaving) co_return;
    if (IsSignedInAgain(*leaving)) co_return services_.deletion.ClearPendingUser();
    isDeleting_ = true;
    co_yield OnExit([this] { isDeleting_ = false; });
    const CloudUser* const user = services_.users.GetUser();
    if (user && user->CloudId == leaving->CloudId) co_yield LogOut({.SilentLogout = true}, {});
    co_yield RequestDeletion(*leaving, {});
}

void AccountOperations::ReportDeleteAccountFail(const std::string& why, const CloudUser& user) {
    services_.analytics.LogEvent(DeleteAccountFailedAnalyticEvent(why, user.AccountType));
}
