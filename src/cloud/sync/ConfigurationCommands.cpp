/*
 * Adds a console command that passes a section name and the JSON after it to the update
 * controller, then fails with the returned text unless that is empty.
 */
#include "ConfigurationCommands.h"

#include "boot/configuration/ConfigurationSections.h"
#include "foundation/console/commands.h"

ConfigurationCommands::ConfigurationCommands(Commands& commands,
                                             IConfigurationUpdateController& configuration) {
    // The handler keeps references to both parameters, so they must outlive the command.
    commands.Add("Configuration.Set", "Overrides these members of a section for this run",
                 {{"section", ConfigurationSections::Names}, {"json"}},
                 [&commands, &configuration](std::string section, RestOfLine json) {
                     const std::string wrong = configuration.OverrideSection(section, json.text);
                     if (!wrong.empty()) commands.Fail(wrong);
                 });
}
