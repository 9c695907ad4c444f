// Shows who is signed in, and what the cloud has of them.
#pragma once

class Commands;
struct IAccount;
struct ICloudDataCache;
struct IUserSettingsStatus;

struct AccountCommands {
    AccountCommands(Commands& commands, IAccount& account, const ICloudDataCache& cloudData,
                    const IUserSettingsStatus& status);
};
