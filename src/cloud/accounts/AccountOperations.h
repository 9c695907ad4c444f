// Signs the player in and out, step by step, in the modules that keep a part of the account. Also
// deletes the account.
#pragma once
#include "IAccount.h"

struct IAnalytics;
struct IDeviceRegistrator;
struct IExternalAccountRepository;
struct IFriendsDataDownloader;
struct IProfileAccess;
struct ISessionHandler;
struct IUserCache;
struct IUserDeletion;
struct IUserRegistrator;
struct IUserState;

class AccountOperations {
public:
    struct Services {
        IDeviceRegistrator& devices;
        IUserRegistrator& registrator;
        IProfileAccess& profiles;
        IFriendsDataDownloader& friends;
        IUserState& userState;
        IExternalAccountRepository& externalAccounts;
        IUserDeletion& deletion;
        const IUserCache& users;
        IAnalytics& analytics;
        ISessionHandler& session;
    };
    explicit AccountOperations(Services needs) : services_(needs) {}

    Routine LogIn(std::string accountType, EnumeratorResult<bool> result);
    Routine LogOut(LogoutOptions options, EnumeratorResult<bool> result);
    Routine Migrate(std::string targetType, EnumeratorResult<MigrateResult> result);
    Routine DeleteUser(EnumeratorResult<DeleteUserResponse> result);
    // Continues a deletion that an earlier run has begun, or that the service hasn't answered yet.
    Routine FinishDeletion();

private:
    Routine SignIn(std::string accountType, EnumeratorResult<bool> result);
    Routine SignOutSilently(std::string accountType);
    bool IsSignedInAgain(const CloudUser& user) const;
    Routine RequestDeletion(CloudUser user, EnumeratorResult<DeleteUserResponse> result);
    void ReportDeleteAccountFail(const std::string& why, const CloudUser& user);

    const Services services_;
    bool isDeleting_ = false;
};
