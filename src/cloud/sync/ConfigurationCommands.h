// A command that changes settings for this run.
#pragma once

class Commands;
struct IConfigurationUpdateController;

struct ConfigurationCommands {
    ConfigurationCommands(Commands& commands, IConfigurationUpdateController& configuration);
};
