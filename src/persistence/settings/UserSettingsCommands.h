// The player's document as text, out of the game and into it.
#pragma once

class Commands;
struct IChangeDetector;
struct IDataMerger;
struct IUserSettings;

struct UserSettingsCommands {
    static constexpr const char* testSettings = "TestSettings";  // a player's, below content/

    UserSettingsCommands(Commands& commands, IUserSettings& userSettings, IDataMerger& merger,
                         IChangeDetector& changes);
};
