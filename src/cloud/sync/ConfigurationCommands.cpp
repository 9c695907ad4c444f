#include "ConfigurationCommands.h"

#include "ConfigurationSections.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

static std::vector<std::string> SectionNames() {
    std::vector<std::string> names;
    for (const ConfigurationSection& section : ConfigurationSections::All())
        names.emplace_back(section.name);
    return names;
}

ConfigurationCommands::ConfigurationCommands(Commands& commands,
                                             IConfigurationUpdateController& configuration) {
    commands.Add(
        "Configuration.Set", "Lays these members over a section, for this run",
        {{"section", SectionNames}, {"json"}},
        [&commands, &configuration](std::string section, RestOfLine json) {
            const auto document = JsonText::Parse(json.text, JsonText::Content);
            if (!document)
                return commands.Fail(Format("{0} can't be read: {1}", json.text, document.error()));
            const std::string wrong = configuration.LayOver(section, document->Top().Tree());
            if (!wrong.empty()) commands.Fail(wrong);
        });
}
