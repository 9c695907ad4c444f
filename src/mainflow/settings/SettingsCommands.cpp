#include "SettingsCommands.h"

#include "ToggleDataProviderRegistry.h"
#include "foundation/console/commands.h"

namespace {
NAMED_ENUM(Switch, on, off)
}

SettingsCommands::SettingsCommands(Commands& commands, ToggleDataProviderRegistry& toggles) {
    commands.Add("Settings.Print", "Prints the player's settings", [&toggles] {
        for (const auto& [id, provider] : toggles.All())
            PrintLine(id + (provider->IsActive() ? " on" : " off"));
    });
    const auto ids = [&toggles] {
        std::vector<std::string> all;
        for (const auto& entry : toggles.All()) all.push_back(entry.id);
        return all;
    };
    commands.Add("Settings.Set", "Turns a setting on or off, like a tap on its button",
                 {{"id", ids}, {"switch"}},
                 [&commands, &toggles](const std::string& id, Switch wanted) {
                     IToggleDataProvider* const provider = toggles.TryGetDataProvider(id);
                     if (!provider) return commands.Fail("There is no switch \"" + id + "\"");
                     if (provider->IsActive() != (wanted == Switch::on))
                         provider->SetActive(wanted == Switch::on);
                 });
}
