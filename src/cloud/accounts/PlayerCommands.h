// Shows the player as others see them: to friends, and to customer support beside a backup.
#pragma once

class Commands;
struct IInstallTime;
struct IInventoryService;
struct IMainLevels;
struct IProfileAccess;
struct IPublicDataProvider;
struct IUserSettings;
struct IUserSupportBackupDetailsProvider;

struct PlayerCommands {
    PlayerCommands(Commands& commands, IPublicDataProvider& publicData, const IMainLevels& levels,
                   const IUserSettings& userSettings, const IInstallTime& installTime,
                   const IUserSupportBackupDetailsProvider& backups, IProfileAccess& profiles);
};
