#pragma once
#include "AccountOperations.h"
#include "IAccount.h"

struct IDeviceCache;
struct IDeviceState;
struct IFriendsCache;
struct IFriendsEvents;
struct ISharedViewControllersFactory;
struct IUserEvents;

// Gives access to the account data of other modules. Signs the player in and out through
// AccountOperations.
class Account : public IAccount {
public:
    struct Services {
        const IExternalAccountRepository& externalAccounts;
        const IUserCache& users;
        IUserEvents& userEvents;
        IUserState& userState;
        const IDeviceCache& devices;
        IDeviceState& deviceState;
        const IFriendsCache& friends;
        IFriendsEvents& friendsEvents;
        IProfileAccess& profiles;
        ISharedViewControllersFactory& sharedViewControllers;
    };
    Account(Services needs, AccountOperations& operations);

    Event<> UserDeleted;

    const CloudDevice* GetCloudDevice() const override;
    const CloudUser* GetCloudUser() const override;
    const std::vector<CloudUser>& GetFriendsUsers() const override;
    bool HasValidExternalUser() const override;
    bool IsInDetachedMode() const override;
    std::optional<ExternalUser> GetExternalUser() const override;
    std::vector<ExternalUser> GetFriendsExternalUsers() const override;

    Routine SynchronizeProfile(EnumeratorResult<Profile> result) override;
    Routine EnsureProfileExists(EnumeratorResult<Profile> result) override;
    bool HasValidProfile() const override;
    const Profile& GetProfile() const override;
    Routine SetProfileInformation(std::string profileName, std::optional<Avatar> avatar,
                                  EnumeratorResult<bool> result) override;

    bool IsUserLoggedIn() const override;
    bool IsLoggedInToPlatform(std::string_view platform) const override;
    bool IsPlatformSupported(std::string_view platform) const override;
    bool IsAccountTypeEnabled(std::string_view accountType) const override;

    Routine Clear() override;
    Routine DoLogin(std::string externalAccountType, EnumeratorResult<bool> result) override;
    Routine DoLogout(EnumeratorResult<bool> result, LogoutOptions options) override;
    Routine DoMigrateAccount(std::string toExternalAccountType,
                             EnumeratorResult<MigrateResult> result) override;
    Routine DeleteUser(EnumeratorResult<DeleteUserResponse> result) override;

private:
    // Runs the routine behind a spinner, which is closed however the routine ends.
    Routine RunBehindSpinner(std::string message, Routine work);
    Routine LogIn(std::string externalAccountType, EnumeratorResult<bool> result);
    Routine LogOut(EnumeratorResult<bool> result, LogoutOptions options);
    Routine Switch(std::string toExternalAccountType, EnumeratorResult<MigrateResult> result);
    Routine Delete(EnumeratorResult<DeleteUserResponse> result);

    const Services services_;
    AccountOperations& operations_;
    const Connection userChanged_, userUpdated_, friendsSynced_, profileSynced_;
};
