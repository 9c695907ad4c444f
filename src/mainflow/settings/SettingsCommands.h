// Commands that show and change the player's settings.
#pragma once

class Commands;
class ToggleDataProviderRegistry;

struct SettingsCommands {
    SettingsCommands(Commands& commands, ToggleDataProviderRegistry& toggles);
};
