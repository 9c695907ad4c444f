#include "UserSettingsCommands.h"
#include "UserSettingsSystem.h"
#include "engine/node/content_check.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

#include <algorithm>

void RegisterUserSettings(Container& c) {
    constexpr auto name = "UserSettingsSystemBuilder";
    c.Add<UserSettingsSystem, UserSettingsInitializationData>(name);
    c.Provides(name, &UserSettingsSystem::userSettings)
        .As<IUserSettings, ICloudDataCache, ILocalDataCache, IDataMerger, IChangeDetector>();
    c.Provides(name, &UserSettingsSystem::userSettingsCloudSynchronizer);
    c.Provides(name, &UserSettingsSystem::userSettingsGetterFactory);

    c.AddClass<UserSettingsCommands, Commands, IUserSettings, IDataMerger, IChangeDetector>(
        "UserSettingsCommands");
}

static std::string FindSettingsError(std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return document.error();
    const auto known = SettingsSections::All().InMergeOrder();
    const Json tables = document->Top().Tree();
    for (const auto& [side, sections] : tables.Members())
        for (const auto& [key, values] : sections.Members()) {
            const Table table = side == "publicSettings" ? Table::Public : Table::Private;
            const auto found = std::ranges::find_if(known, [&](const SettingsSection* section) {
                return section->key == key && section->table == table;
            });
            if (found == known.end()) return Format("{0} has no section \"{1}\"", side, key);
            const std::string problem =
                ReadSectionStrictly(**found, values, (*found)->make().get());
            if (!problem.empty()) return Format("\"{0}\": {1}", key, problem);
        }
    return {};
}

void RegisterUserSettingsClasses() {
    AddTextFiles(UserSettingsCommands::testSettings, FindSettingsError);
}
