// Makes and ends the player's account at the service. Whoever wants to sign somebody in or out asks
// IAccount, which does all that belongs to it.
#pragma once
#include "CloudUser.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <optional>

namespace UserSynchronization {
enum class ResultState : std::uint8_t { MigrationBlocked, Failed, Success, AlreadyUpToDate };

struct CreateOrUpdateUserOptions {
    bool DoMigrate = false;        // the account goes on under the new sign-in,
    std::string AccountType = {};  // which is of this type; the old one still counts meanwhile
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
    // Now, for whoever is signed in externally, also if nothing has changed.
    virtual Routine CreateOrUpdateUser(
        UserSynchronization::CreateOrUpdateUserOptions options,
        EnumeratorResult<UserSynchronization::ResultState> result) = 0;
};

struct IUserState {
    virtual ~IUserState() = default;
    // Tells the service, then forgets the user whatever it says.
    virtual Routine ClearUser(UserSynchronization::LogoutOptions options) = 0;
};

// Whose account shall go is written down first, until the service has answered: the game may end on
// the way, and a later start then goes on with it.
struct IUserDeletion {
    virtual ~IUserDeletion() = default;
    virtual void Note(const CloudUser& user) = 0;
    virtual std::optional<CloudUser> Noted() const = 0;  // without the secret
    virtual void ForgetNote() = 0;
    virtual Routine DeleteUser(CloudUser user,
                               EnumeratorResult<UserSynchronization::DeleteUserResult> result) = 0;
};
