// Commands that show who is signed in, and change the kind of sign-in.
#pragma once

class Commands;
struct IAccount;
struct ICloudDataCache;
struct IUserSettingsStatus;

struct AccountCommands {
    AccountCommands(Commands& commands, IAccount& account, const ICloudDataCache& cloudData,
                    const IUserSettingsStatus& status);
};
