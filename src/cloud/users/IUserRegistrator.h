// Creates, updates and deletes the player's account on the service. To sign players in or out, use
// IAccount, which does everything that goes with it.
#pragma once
#include "CloudUser.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>

namespace UserSynchronization {
enum class ResultState : std::uint8_t { MigrationBlocked, Failed, Success, AlreadyUpToDate };

struct CreateOrUpdateUserOptions {
    bool DoMigrate = false;        // moves the account to a new sign-in
    std::string AccountType = {};  // of the new sign-in; empty: the current one
};

struct LogoutOptions {
    bool LogoutEverywhere = true;
};

struct DeleteUserResult {
    bool succeed = false;
    std::string error;
};
}  // namespace UserSynchronization

struct IUserRegistrator {
    virtual ~IUserRegistrator() = default;
    // Sends the data of the player who is signed in externally, even if nothing has changed.
    virtual Routine CreateOrUpdateUser(
        UserSynchronization::CreateOrUpdateUserOptions options,
        EnumeratorResult<UserSynchronization::ResultState> result) = 0;
};

struct IUserState {
    virtual ~IUserState() = default;
    // Signs the user out on the service, and then forgets them, even if that fails.
    virtual Routine ClearUser(UserSynchronization::LogoutOptions options) = 0;
};

// Deletes accounts on the service. Call SetPendingUser first: it stores the account, so that a
// later start can try again if the service doesn't answer.
struct IUserDeletion {
    virtual ~IUserDeletion() = default;
    virtual void SetPendingUser(const CloudUser& user) = 0;
    virtual std::optional<CloudUser> GetPendingUser() const = 0;  // without the secret
    virtual void ClearPendingUser() = 0;
    virtual Routine DeleteUser(CloudUser user,
                               EnumeratorResult<UserSynchronization::DeleteUserResult> result) = 0;
};
