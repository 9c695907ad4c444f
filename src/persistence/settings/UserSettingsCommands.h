// Commands that export and import the player's document as text.
#pragma once

class Commands;
struct IChangeDetector;
struct IDataMerger;
struct IUserSettings;

struct UserSettingsCommands {
    static constexpr const char* testSettings = "TestSettings";  // a document in content/

    UserSettingsCommands(Commands& commands, IUserSettings& userSettings, IDataMerger& merger,
                         IChangeDetector& changes);
};
