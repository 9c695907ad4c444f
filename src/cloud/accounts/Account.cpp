#include "Account.h"

#include "AccountLog.h"
#include "DeviceState.h"
#include "IProfileAccess.h"
#include "cloud/users/IExternalAccountRepository.h"
#include "cloud/users/IFriends.h"
#include "cloud/users/IUserCache.h"
#include "cloud/users/IUserRegistrator.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "ui/languages/L.h"

#include <algorithm>

Account::Account(Services needs, AccountOperations& operations)
    : services_(needs),
      operations_(operations),
      userChanged_(needs.userEvents.UserChanged.Connect(
          [this](const CloudUser* user) { UserChanged.Raise(user); })),
      userUpdated_(needs.userEvents.UserUpdated.Connect(
          [this](const CloudUser* user) { UserUpdated.Raise(user); })),
      friendsSynced_(needs.friendsEvents.FriendsAndSettingsSynchronized.Connect(
          [this] { FriendsAndSettingsSynced.Raise(); })),
      profileSynced_(
          needs.profiles.ProfileSynchronized.Connect([this] { ProfileSynced.Raise(); })) {}

// ---------------------------------------------------------------- who the player is
const CloudDevice* Account::GetCloudDevice() const {
    const auto& device = services_.devices.GetDevice();
    return device ? &*device : nullptr;
}
const CloudUser* Account::GetCloudUser() const { return services_.users.GetUser(); }
const std::vector<CloudUser>& Account::GetFriendsUsers() const {
    return services_.friends.GetFriendsCloudUser();
}
bool Account::HasValidExternalUser() const { return services_.externalAccounts.HasValidUser(); }
bool Account::IsInDetachedMode() const {
    return IsUserLoggedIn() && services_.externalAccounts.IsAccountDetached();
}
std::optional<ExternalUser> Account::GetExternalUser() const {
    return services_.externalAccounts.GetUser();
}
std::vector<ExternalUser> Account::GetFriendsExternalUsers() const {
    return services_.externalAccounts.GetFriendsUsers();
}

bool Account::IsUserLoggedIn() const {
    return services_.externalAccounts.IsSessionValid() && services_.users.HasValidUser();
}
bool Account::IsLoggedInToPlatform(std::string_view platform) const {
    return services_.externalAccounts.GetLoggedInAccountType() == platform;
}
bool Account::IsPlatformSupported(std::string_view platform) const {
    const auto all = services_.externalAccounts.GetRegisteredAccountTypes();
    const auto found = std::ranges::find(all, platform, &IExternalAccount::AccountType);
    return found != all.end() && (*found)->IsAccountSupportedOnPlatform();
}
bool Account::IsAccountTypeEnabled(std::string_view accountType) const {
    return services_.externalAccounts.IsAccountTypeEnabled(accountType);
}

// ---------------------------------------------------------------- the player's profile
Routine Account::SynchronizeProfile(EnumeratorResult<Profile> result) {
    return services_.profiles.Synchronize(result);
}
Routine Account::EnsureProfileExists(EnumeratorResult<Profile> result) {
    return services_.profiles.EnsureProfileExists(result);
}
bool Account::HasValidProfile() const { return services_.profiles.HasValidLocalProfile(); }
const Profile& Account::GetProfile() const { return services_.profiles.GetLocalProfile(); }
Routine Account::SetProfileInformation(std::string profileName, std::optional<Avatar> avatar,
                                       EnumeratorResult<bool> result) {
    return services_.profiles.SetProfileInformation(std::move(profileName), std::move(avatar),
                                                    result);
}

// ---------------------------------------------------------------- signing in and out
Routine Account::RunBehindSpinner(std::string message, Routine work) {
    const std::shared_ptr<ISpinnerViewController> spinner =
        services_.sharedViewControllers.CreateSpinnerViewController();
    spinner->ShowView(message);
    co_yield OnExit([spinner] { spinner->CloseView(); });
    co_yield std::move(work);
}

Routine Account::Clear() {
    services_.deviceState.ResetDevice();
    services_.profiles.ClearCache();
    co_yield services_.userState.ClearUser({});
}

Routine Account::DoLogin(std::string externalAccountType, EnumeratorResult<bool> result) {
    if (IsUserLoggedIn()) {
        result.value = false;
        co_return Log::Error(accountLog, "Trying to log in when user already is logged in!");
    }
    co_yield RunBehindSpinner(L::Get("Logging in"), LogIn(std::move(externalAccountType), result));
}

Routine Account::LogIn(std::string externalAccountType, EnumeratorResult<bool> result) {
    co_yield operations_.LogIn(std::move(externalAccountType), result);
    if (!result) co_return Log::Warning(accountLog, "Login failed");
    Log::Info(accountLog, "Login success");
    LoggedIn.Raise();
}

Routine Account::DoLogout(EnumeratorResult<bool> result, LogoutOptions options) {
    if (!options.ForceLogoutFromDetachedAccount && IsInDetachedMode()) {
        result.value = false;
        co_return Log::Error(accountLog,
                             "Logout from Detached mode is not allowed! Use Switch instead.");
    }
    co_yield RunBehindSpinner(L::Get("Logging out"), LogOut(result, options));
}

Routine Account::LogOut(EnumeratorResult<bool> result, LogoutOptions options) {
    co_yield operations_.LogOut(options, result);
    if (!result) co_return Log::Warning(accountLog, "Logout failed");
    Log::Info(accountLog, "Logout success");
    LoggedOut.Raise();
}

Routine Account::DoMigrateAccount(std::string toExternalAccountType,
                                  EnumeratorResult<MigrateResult> result) {
    return RunBehindSpinner(L::Get("Switching"), Switch(std::move(toExternalAccountType), result));
}

Routine Account::Switch(std::string toExternalAccountType, EnumeratorResult<MigrateResult> result) {
    co_yield operations_.Migrate(std::move(toExternalAccountType), result);
    if (result.value.State != MigrateResult::StateEnum::Success)
        co_return Log::Warning(accountLog, "Switch failed");
    Log::Info(accountLog, "Switch success");
    LoggedIn.Raise();
}

Routine Account::DeleteUser(EnumeratorResult<DeleteUserResponse> result) {
    return RunBehindSpinner(L::Get("Deleting Account"), Delete(result));
}

Routine Account::Delete(EnumeratorResult<DeleteUserResponse> result) {
    co_yield operations_.DeleteUser(result);
    if (result.value.logoutSucceeded) LoggedOut.Raise();
    if (!result.value.deleteUserSucceeded)
        co_return Log::Warning(accountLog, "Delete account failed");
    Log::Info(accountLog, "Delete account success");
    UserDeleted.Raise();
}
