// The player's document as text, out of the game and into it.
#pragma once

class Commands;
struct IChangeDetector;
struct IDataMerger;
struct IUserSettings;

struct UserSettingsCommands {
    UserSettingsCommands(Commands& commands, IUserSettings& userSettings, IDataMerger& merger,
                         IChangeDetector& changes);
};
