#include "UserSettingsCommands.h"

#include "IUserSettings.h"
#include "SettingsSections.h"
#include "SynchronizationRoles.h"
#include "engine/files/disk.h"
#include "engine/files/roots.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

#include <algorithm>

namespace {
void PrintSettings(const IUserSettings& userSettings) {
    SettingsTables tables = userSettings.UserSettingsToHashTable();
    PrintLine(JsonSerializer::Encode(
        Json::Table({{"privateSettings", std::move(tables.privateSettings)},
                     {"publicSettings", std::move(tables.publicSettings)}})));
}

// In the format that the web service's own tools use.
std::expected<std::string, std::string> ExportSettings(const IUserSettings& userSettings) {
    SettingsTables tables = userSettings.UserSettingsToHashTable();
    const Json document = Json::Table({{"_id", "5f0000000000000000000001"},
                                       {"privateSettings", std::move(tables.privateSettings)},
                                       {"publicSettings", std::move(tables.publicSettings)},
                                       {"user", "5f0000000000000000000002"},
                                       {"version", 0},
                                       {"__v", 0}});
    std::string file = fileRoots.data + "/UserSettingsExport.json";
    const auto written = Disk::Write(file, JsonSerializer::Encode(document, 2));
    if (written) return file;
    return std::unexpected(written.error().message);
}

void RestoreSettings(Commands& commands, IUserSettings& userSettings, std::string_view text) {
    const auto restored = userSettings.Restore(text);
    if (!restored) return commands.Fail(restored.error());
    PrintLine("The public and the private settings are restored. Restart the game.");
}

void MergeSettings(Commands& commands, IUserSettings& userSettings, IDataMerger& merger,
                   const IChangeDetector& changes, std::string_view text) {
    const auto copy = JsonSerializer::Decode<UserSettingsDTO>(text, JsonSerializer::Strict);
    if (!copy) return commands.Fail(copy.error());
    if (copy->PrivateSettings.Is() != Json::Kind::Table ||
        copy->PublicSettings.Is() != Json::Kind::Table)
        return commands.Fail("The private or the public settings are missing");
    merger.MergeLocalWithData(*copy);
    userSettings.SettingsSynced.Raise();
    Json set, unset;
    changes.GetChanges(set, unset);
    PrintLine(Format("Merged. To be sent: {0}\nTo be removed: {1}", JsonSerializer::Encode(set, 2),
                     JsonSerializer::Encode(unset, 2)));
}
}  // namespace

UserSettingsCommands::UserSettingsCommands(Commands& commands, IUserSettings& userSettings,
                                           IDataMerger& merger, IChangeDetector& changes) {
    commands.Add("UserSettings.SettingsToString", "Prints user settings as a string",
                 [&userSettings] { PrintSettings(userSettings); });
    commands.Add("UserSettings.ExportUserSettings", "Export user settings to a file",
                 [&commands, &userSettings] {
                     const auto file = ExportSettings(userSettings);
                     if (!file) return commands.Fail(file.error());
                     PrintLine(*file);
                 });
    commands.Add("UserSettings.RestoreFromString", "Restores user settings from a string",
                 {{"settings"}}, [&commands, &userSettings](RestOfLine settings) {
                     RestoreSettings(commands, userSettings, settings.text);
                 });
    commands.Add("UserSettings.MergeFromString",
                 "Merges an exported document, as if it came from the cloud", {{"settings"}},
                 [&commands, &userSettings, &merger, &changes](RestOfLine settings) {
                     MergeSettings(commands, userSettings, merger, changes, settings.text);
                 });
    commands.Add("UserSettings.InjectTestSettings",
                 "Replaces the player with one who has already made some progress",
                 [&commands, &userSettings] {
                     const std::string file = fileRoots.content + "/" + testSettings + ".json";
                     auto text = FileSystem::ReadAllText(file);
                     if (text) text = FormatJson(*text, file);  // without comments
                     if (!text) return commands.Fail(text.error());
                     RestoreSettings(commands, userSettings, *text);
                 });
}
