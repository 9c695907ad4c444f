// Commands that print what is known about the player, and change their name.
#pragma once

class Commands;
struct IInstallTime;
struct IInventoryService;
struct IMainLevels;
struct IProfileAccess;
struct IPublicDataProvider;
struct IUserSettings;

struct PlayerCommands {
    PlayerCommands(Commands& commands, IPublicDataProvider& publicData, const IMainLevels& levels,
                   const IUserSettings& userSettings, const IInstallTime& installTime,
                   IProfileAccess& profiles);
};
