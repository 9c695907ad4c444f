// "Settings.…": the player's switches from the command line.
#pragma once

class Commands;
class ToggleDataProviderRegistry;

struct SettingsCommands {
    SettingsCommands(Commands& commands, ToggleDataProviderRegistry& toggles);
};
