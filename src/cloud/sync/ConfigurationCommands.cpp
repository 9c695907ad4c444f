#include "ConfigurationCommands.h"

#include "boot/configuration/ConfigurationSections.h"
#include "foundation/console/commands.h"

static std::vector<std::string> SectionNames() {
    std::vector<std::string> names;
    for (const ConfigurationSection& section : ConfigurationSections::All())
        names.emplace_back(section.name);
    return names;
}

ConfigurationCommands::ConfigurationCommands(Commands& commands,
                                             IConfigurationUpdateController& configuration) {
    commands.Add("Configuration.Set", "Lays these members over a section, for this run",
                 {{"section", SectionNames}, {"json"}},
                 [&commands, &configuration](std::string section, RestOfLine json) {
                     const std::string wrong = configuration.LayOver(section, json.text);
                     if (!wrong.empty()) commands.Fail(wrong);
                 });
}
