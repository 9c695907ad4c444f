#include "AccountCommands.h"

#include "IUserSettingsStatus.h"
#include "cloud/accounts/DeviceState.h"
#include "cloud/accounts/IAccount.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "persistence/settings/SynchronizationRoles.h"

namespace {
void PrintAccount(const IAccount& account, const ICloudDataCache& cloudData,
                  const IUserSettingsStatus& status) {
    const CloudDevice* const device = account.GetCloudDevice();
    const CloudUser* const user = account.GetCloudUser();
    const bool hasCopy =
        user && cloudData.HasCachedData() && cloudData.Get().UserId == user->CloudId;
    PrintLine("device " + (device ? device->CloudId : "-"));
    PrintLine("user " + (user ? user->CloudId + " " + user->DisplayName : "-"));
    PrintLine("copy " + (hasCopy ? std::to_string(cloudData.Get().Version) : "-"));
    if (const auto version = status.GetCompatibilityStatus().RequiredApplicationVersion)
        PrintLine("needs " + *version);
    PrintLine(Format("friends {0}", account.GetFriendsUsers().size()));
}

const char* SwitchErrorText(MigrateResult::StateEnum state) {
    using enum MigrateResult::StateEnum;
    switch (state) {
        case NotLoggedInExternally: return "Nobody is signed in";
        case AlreadyLoggedInToThisAccountType:
            return "The player has an account of this type already";
        case ExternalLoginFailed: return "The player didn't sign in there";
        case GwsLoginFailed: return "The service refused the account, or can't be reached";
        case Success: break;
    }
    return "";
}

Routine SwitchAccount(std::string type, IAccount* account, Commands* commands) {
    const EnumeratorResult<MigrateResult> result;
    co_yield account->DoMigrateAccount(std::move(type), result);
    if (const std::string why = SwitchErrorText(result.value.State); !why.empty())
        commands->Fail(why);
}
}  // namespace

AccountCommands::AccountCommands(Commands& commands, IAccount& account,
                                 const ICloudDataCache& cloudData,
                                 const IUserSettingsStatus& status) {
    commands.Add("Account.Print",
                 "Prints who is signed in, and which copy of their document is cached",
                 [&] { PrintAccount(account, cloudData, status); });
    commands.Add(
        "Account.Switch", "Moves the account to another kind of sign-in", {{"type"}},
        [&](std::string type) { return SwitchAccount(std::move(type), &account, &commands); });
}
