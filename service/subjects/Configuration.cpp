// Sends the game's settings: the shipped document, with the changes for everybody and for test
// groups.
#include "boot/configuration/ConfigurationDocument.h"
#include "boot/configuration/ConfigurationSections.h"
#include "cloud/requests/ConfigurationRecords.h"
#include "cloud/requests/Endpoints.h"
#include "engine/files/roots.h"
#include "foundation/files/hash.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"
#include "service/Page.h"
#include "service/PlayerTests.h"

namespace {
// A table of sections, each with its changed members.
Json ChangesOfSettings(Database& data) {
    // Starts as a table, so that without any changes it still has an empty list of members, which
    // SettingsWith tests for. Rows that can't be decoded are left out, and their sections stay as
    // they ship.
    Json changes = Json::Table({});
    for (const Row& row : data.Query("SELECT section, members FROM settings"))
        if (const auto members = JsonSerializer::Decode<Json>(row[1].Text()))
            changes.Set(row[0].Text(), *members);
    return changes;
}

// The version is a digest, so it means the same settings in every service.
Json SettingsWith(const Json& changes, const std::string& content) {
    Json shipped = ValueOrThrow(ConfigurationDocument::ReadShipped(content));
    // Without changes, the document keeps the version it ships with.
    if (changes.Members().empty()) return shipped;
    Json document = ConfigurationDocument::Merge(std::move(shipped), changes);
    // The digest is taken while the document still has its shipped version, and then replaces it.
    // So a new shipped version also leads to a new digest, even with the same changes.
    document.Set("Version", VersionOf(JsonSerializer::Encode(document)));
    return document;
}

std::int64_t VersionOfSettings(const Json& document) {
    const Json* const version = document.Find("Version");
    return version ? version->Integer() : 0;
}

// Every answer names the tests of settings that the caller is in, even if there are no newer
// settings. The settings of a test group override the changes for everybody.
Reply<ConfigurationGetResult> SettingsFor(const Caller& caller, int knownVersion,
                                          const std::string& content) {
    Json changes = ChangesOfSettings(caller.data);
    // The list has to exist before the loop, which adds to it without checking.
    MetaData groups{.AbTests = {{}}};
    // The order gives the precedence: the changes for everybody come first, then each test is
    // merged over them. A caller in another group of a test is still told about the test, but gets
    // the ordinary settings.
    for (const ServiceAbTest& test : PlayerTests::FindRunning(caller, PlayerTests::For::Settings)) {
        groups.AbTests->push_back({test.publish, test.id, test.group, test.section});
        if (test.group == PlayerTests::changed)
            changes = ConfigurationDocument::Merge(std::move(changes),
                                                   Json::Table({{test.section, test.changes}}));
    }
    // The version is computed after the tests are merged, so members of different groups can have
    // different versions. It must also be compared before the document is moved into the reply.
    Json document = SettingsWith(changes, content);
    // Versions are digests, so a higher one isn't newer. The game is only up to date if it has this
    // one.
    const bool isKnown = VersionOfSettings(document) == knownVersion;
    Reply<ConfigurationGetResult> reply(
        ConfigurationGetResult{isKnown ? Json() : std::move(document), std::move(groups)});
    // A game that is up to date gets this code with an empty document, but still gets its tests.
    if (isKnown) reply.refusal = Refusal{ReturnCode::NoErrorAlreadyLatestVersion, ""};
    return reply;
}

Outcome Configure(Database& data, const std::string& section,
                  const std::optional<RestOfLine>& members) {
    // Without members, an empty table is still passed to Change, so that the section is checked in
    // both cases.
    const bool isChange = members && !members->text.empty();
    const auto change = ConfigurationDocument::Change(section, isChange ? members->text : "{}");
    if (!change) return std::unexpected(change.error());
    // Merging with the stored changes keeps those from earlier commands: after {"a":1}, the
    // command {"b":2} stores both members.
    const Json all = ConfigurationDocument::Merge(ChangesOfSettings(data), *change);
    // The old row goes first because a section can have only one. If no members were given, this
    // deletion is all that is needed to return to the shipped settings.
    data.Execute("DELETE FROM settings WHERE section = ?", section);
    if (isChange)
        data.Execute("INSERT INTO settings VALUES (?, ?)", section,
                     JsonSerializer::Encode(*all.Find(section)));
    return "";
}

void ShowSettings(Page& page, const Json& document, const Json& changes) {
    page.Title("The game's settings");
    page.Text(Format("Version {0}. A change reaches each game after its next level.",
                     VersionOfSettings(document)));
    page.Action("Configure");
    std::vector<std::vector<std::string>> changed, all;
    // The changed sections are listed apart, because the second table shows the merged result,
    // where a change can't be told from what ships.
    for (const auto& [section, members] : changes.Members())
        changed.push_back({section, JsonSerializer::Encode(members)});
    if (!changed.empty()) page.Table({"changed section", "members"}, changed);
    for (const auto& [section, members] : document.Members())
        all.push_back({section + " " + JsonSerializer::Encode(members)});
    page.Table({"all sections"}, all);
}
}  // namespace

void AddConfiguration(Subject& subject) {
    // The handlers keep their own copy of the folder, since they run after this function has
    // returned.
    const std::string content = fileRoots.content;
    subject.CreateTable("settings", "section TEXT PRIMARY KEY, members TEXT");
    subject.AddEndpoint(Endpoints::ConfigurationGet,
                        [content](const Caller& caller, const ConfigurationGetParameters& asked) {
                            return SettingsFor(caller, asked.Version, content);
                        });
    subject.ActionForAll("Configure",
                         "Replaces members in a section of the settings, for everybody. Without "
                         "members, the section goes back to what ships",
                         {{"section", ConfigurationSections::Names}, {"members"}},
                         [](const Caller& caller, std::string section,
                            std::optional<RestOfLine> members) -> Outcome {
                             return Configure(caller.data, section, members);
                         });
    subject.ShowOnPage([content](Page& page, Database& data) {
        // Reads the changes once, so that both tables on the page show the same state. Settings of
        // test groups don't appear, because the page has no caller.
        const Json changes = ChangesOfSettings(data);
        ShowSettings(page, SettingsWith(changes, content), changes);
    });
}
