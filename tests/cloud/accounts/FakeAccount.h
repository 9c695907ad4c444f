// A player's account that the test controls: account.LogIn("u1") and account.LogOut().
#pragma once
#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/Profile.h"

struct FakeAccount : IAccount {
    void LogIn(const std::string& cloudId) {
        user = CloudUser{.CloudId = cloudId, .ExternalId = "x-" + cloudId, .AccountType = "google"};
        externalUser = ExternalUser{.Id = user->ExternalId, .AccountType = "google"};
        UserChanged.Raise(&*user);
        LoggedIn.Raise();
    }
    void LogOut() {
        user.reset();
        externalUser.reset();
        UserChanged.Raise(nullptr);
        LoggedOut.Raise();
    }

    const CloudDevice* GetCloudDevice() const override { return nullptr; }
    const CloudUser* GetCloudUser() const override { return user ? &*user : nullptr; }
    const std::vector<CloudUser>& GetFriendsUsers() const override { return friends; }
    bool HasValidExternalUser() const override { return externalUser.has_value(); }
    bool IsInDetachedMode() const override { return false; }
    std::optional<ExternalUser> GetExternalUser() const override { return externalUser; }
    std::vector<ExternalUser> GetFriendsExternalUsers() const override { return {}; }

    Routine SynchronizeProfile(EnumeratorResult<Profile>) override { co_return; }
    Routine EnsureProfileExists(EnumeratorResult<Profile>) override { co_return; }
    bool HasValidProfile() const override { return profile.IsValid(); }
    const Profile& GetProfile() const override { return profile; }
    Routine SetProfileInformation(std::string, std::optional<Avatar>,
                                  EnumeratorResult<bool>) override {
        co_return;
    }

    bool IsUserLoggedIn() const override { return user && externalUser; }
    bool IsLoggedInToPlatform(std::string_view platform) const override {
        return externalUser && externalUser->AccountType == platform;
    }
    bool IsPlatformSupported(std::string_view platform) const override {
        return platform == "google";
    }
    bool IsAccountTypeEnabled(std::string_view type) const override { return type == "google"; }

    Routine Clear() override { co_return; }
    Routine DoLogin(std::string externalAccountType, EnumeratorResult<bool> result) override {
        LogIn(externalAccountType);
        result.value = true;
        co_return;
    }
    Routine DoLogout(EnumeratorResult<bool> result, LogoutOptions) override {
        LogOut();
        result.value = true;
        co_return;
    }
    Routine DoMigrateAccount(std::string, EnumeratorResult<MigrateResult>) override { co_return; }
    Routine DeleteUser(EnumeratorResult<DeleteUserResponse>) override { co_return; }

    std::optional<CloudUser> user;
    std::optional<ExternalUser> externalUser;
    std::vector<CloudUser> friends;
    Profile profile;
};
