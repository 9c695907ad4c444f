// The player's identity, for the service and for other players, and the actions that change it.
#pragma once
#include "cloud/users/CloudUser.h"
#include "cloud/users/IExternalAccount.h"

struct Avatar;
struct CloudDevice;
struct Profile;

struct LogoutOptions {
    bool SilentLogout = false;  // true if the player hasn't clicked "Sign out"
    bool LogoutEverywhere = true;
    bool ForceLogoutFromDetachedAccount = false;
};

struct MigrateResult {
    enum class StateEnum : std::uint8_t {
        Success,
        NotLoggedInExternally,
        AlreadyLoggedInToThisAccountType,
        ExternalLoginFailed,
        GwsLoginFailed
    } State = StateEnum::Success;
};

struct DeleteUserResponse {
    bool logoutSucceeded = false, deleteUserSucceeded = false;
    std::string error;  // empty unless a step failed
};

struct IAccount {
    virtual ~IAccount() = default;

    Event<const CloudUser*> UserChanged;  // null: nobody is signed in any more
    Event<const CloudUser*> UserUpdated;
    Event<> FriendsAndSettingsSynced;
    Event<> LoggedIn, LoggedOut;  // the latter even if the session was ended elsewhere
    Event<> ProfileSynced;

    virtual const CloudDevice* GetCloudDevice() const = 0;  // or null
    virtual const CloudUser* GetCloudUser() const = 0;      // or null
    virtual const std::vector<CloudUser>& GetFriendsUsers() const = 0;
    virtual bool HasValidExternalUser() const = 0;
    virtual bool IsInDetachedMode() const = 0;
    virtual std::optional<ExternalUser> GetExternalUser() const = 0;
    virtual std::vector<ExternalUser> GetFriendsExternalUsers() const = 0;
    bool HasValidCloudDevice() const { return GetCloudDevice() != nullptr; }
    bool HasValidCloudUser() const { return GetCloudUser() != nullptr; }

    virtual Routine SynchronizeProfile(EnumeratorResult<Profile> result) = 0;
    virtual Routine EnsureProfileExists(EnumeratorResult<Profile> result) = 0;
    virtual bool HasValidProfile() const = 0;
    virtual const Profile& GetProfile() const = 0;  // without an id if there is no profile
    virtual Routine SetProfileInformation(std::string profileName, std::optional<Avatar> avatar,
                                          EnumeratorResult<bool> result) = 0;

    // True if there is both a session of the external account and an account on the service.
    virtual bool IsUserLoggedIn() const = 0;
    virtual bool IsLoggedInToPlatform(std::string_view platform) const = 0;  // "google", "apple"
    virtual bool IsPlatformSupported(std::string_view platform) const = 0;
    virtual bool IsAccountTypeEnabled(std::string_view accountType) const = 0;

    virtual Routine Clear() = 0;  // removes the device, profile and user; no spinner
    // These show a spinner while they work, and report failures in the result.
    virtual Routine DoLogin(std::string externalAccountType, EnumeratorResult<bool> result) = 0;
    virtual Routine DoLogout(EnumeratorResult<bool> result, LogoutOptions options) = 0;
    virtual Routine DoMigrateAccount(std::string toExternalAccountType,
                                     EnumeratorResult<MigrateResult> result) = 0;
    virtual Routine DeleteUser(EnumeratorResult<DeleteUserResponse> result) = 0;

    // Not set if there is no account.
    std::optional<std::string> GetFirstName() const {
        constexpr int maxLength = 20;
        const CloudUser* const user = GetCloudUser();
        return user ? std::optional(user->GetFirstName(maxLength)) : std::nullopt;
    }
    std::optional<std::string> GetDisplayName() const {
        const CloudUser* const user = GetCloudUser();
        return user ? std::optional(user->DisplayName) : std::nullopt;
    }
};
