/*
 * Signs the player in and out through signin_ and keeps the outcome in storage_, which alone
 * decides whether somebody is signed in. Login stores a user and marks the session valid; logout
 * clears both. Once signed in, the session is renewed by Refresh, which starts from the two
 * lifecycle events or from TryUpdate. Its result leaves the session alone, updates the user or
 * signs them out.
 */
#include "GoogleExternalAccount.h"

#include "IdToken.h"
#include "SigninLog.h"

namespace {
GoogleUser AddPicture(GoogleUser user) {
    // The id token holds the picture's address as a claim. Without that claim the result is empty,
    // and UpdateUser then keeps the picture already stored.
    user.PictureUrl = IdToken{user.AccessToken}.Claim(IdToken::IMAGE_KEY);
    return user;
}
}  // namespace

GoogleExternalAccount::GoogleExternalAccount(IGoogleSignin& signin, IGoogleSigninStorage& storage,
                                             IApplicationLifeCycleEvents& lifeCycle)
    : signin_(signin),
      storage_(storage),
      booted_(lifeCycle.BootCompleted.Connect([this] { RefreshLoginState(); })),
      returned_(lifeCycle.ApplicationWillEnterForeground.Connect([this] { RefreshLoginState(); })) {
}

std::optional<ExternalUser> GoogleExternalAccount::GetUser() const {
    const std::optional<GoogleUser>& user = GetGoogleUser();
    if (!user) return {};
    return ExternalUser{.DisplayName = user->DisplayName,
                        .FirstName = user->FirstName,
                        .LastName = user->LastName,
                        .Id = user->Id,
                        .Email = user->Email,
                        .AccessToken = user->AccessToken,
                        .AccountType = AccountType()};
}

// ---------------------------------------------------------------- signing in and out
Routine GoogleExternalAccount::DoLogin(EnumeratorResult<bool> result) {
    // A player who is already signed in counts as a success, without asking signin_ again.
    result.value = HasValidUser();
    if (result) co_return;
    const EnumeratorResult<IGoogleSignin::LoginResult> login;
    co_yield signin_.Login(login);
    result.value = login.value.Success;
    if (!result)
        co_return Log::Error(googleSynchronizationLog, "Login failed: {0}", login.value.Error);
    storage_.SetUser(AddPicture(login.value.GoogleUser.value_or(GoogleUser())));
    storage_.SetSessionValidity(true);
}

Routine GoogleExternalAccount::DoLogout(LogoutOptions options, EnumeratorResult<bool> result) {
    result.value = false;
    // With nobody signed in, the result stays false.
    if (!HasValidUser()) co_return;
    const EnumeratorResult<IGoogleSignin::LogoutResult> logout;
    co_yield signin_.Logout(std::move(options), logout);
    result.value = logout.value.Success;
    if (!result)
        co_return Log::Error(googleSynchronizationLog, "Logout failed: {0}", logout.value.Error);
    // Reached only after a successful logout, so a failed one leaves the player signed in here.
    storage_.ResetUser();
}

// ---------------------------------------------------------------- renewing the session
void GoogleExternalAccount::RefreshLoginState() {
    // Both events may come close together, so a second one starts nothing while refreshing_ is
    // still running.
    if (HasValidUser() && refreshing_.IsTerminated()) refreshing_.Start(Refresh());
}

Routine GoogleExternalAccount::Refresh() {
    const EnumeratorResult<IGoogleSignin::RefreshResult> refreshed;
    co_yield signin_.RefreshLogin(refreshed);
    switch (refreshed.value.RefreshState) {
        using enum IGoogleSignin::RefreshResult::State;
        case Unknown:
            Log::Info(googleSynchronizationLog, "Login session refresh failed, do nothing");
            break;
        case Refreshed:
            Log::Info(googleSynchronizationLog, "Login session refreshed, updating user");
            if (refreshed.value.GoogleUser)
                storage_.UpdateUser(AddPicture(*refreshed.value.GoogleUser));
            // The player may have signed out while the refresh was waiting, so HasValidUser is
            // asked again.
            if (HasValidUser()) storage_.SetSessionValidity(true);
            break;
        case Revoked:
            // Without a stored user there is nobody to sign out, and AccountLoggedOut isn't
            // raised.
            if (HasValidUser()) co_yield SignOutRevoked();
            break;
    }
}

Routine GoogleExternalAccount::SignOutRevoked() {
    // The result is discarded: the stored user goes even if this logout fails.
    co_yield signin_.Logout({}, {});
    // The user is removed before the event, so its handlers already find nobody signed in.
    storage_.ResetUser();
    Log::Info(googleSynchronizationLog, "Login session invalid, logging out...");
    AccountLoggedOut.Raise();
}
