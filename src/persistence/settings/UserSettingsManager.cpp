#include "UserSettingsManager.h"

#include "IUserSettingsCloudSynchronizer.h"
#include "UserSettingsDataValidation.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/log.h"
#include "foundation/records/hashtable_difference.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <algorithm>

namespace {
constexpr LogCategory userSettingsLog{"UserSettings"};

constexpr const char *localPrivateKey = "UserSettingsManagerLocalPrivateUserSettings",
                     *localPublicKey = "UserSettingsManagerLocalPublicUserSettings",
                     *cachedCloudKey = "UserSettingsManagerCachedCloudUserSettings";
constexpr std::string_view settingsVersion = "_settingsVersion";  // stored next to the sections

const Json& SelectTable(const SettingsTables& tables, Table side) {
    return side == Table::Private ? tables.privateSettings : tables.publicSettings;
}

Json FindTable(const Json& values, std::string_view key) {
    const Json* const found = values.Find(key);
    return found && found->Is() == Json::Kind::Table ? *found : Json();
}

std::expected<SettingsTables, std::string> ParseTables(std::string_view json) {
    const auto document = JsonSerializer::Decode<Json>(json);
    if (!document) return std::unexpected(document.error());
    if (document->Is() != Json::Kind::Table)
        return std::unexpected("The text must be a table with settings");
    return SettingsTables{FindTable(*document, "privateSettings"),
                          FindTable(*document, "publicSettings")};
}

Json LoadTable(const char* name) {
    const std::string text = KorvanePlayerPrefs::GetSignedString(name);
    if (text.empty()) return {};
    const auto table = JsonSerializer::Decode<Json>(text);
    if (table && table->Is() == Json::Kind::Table) return *table;
    Log::Error(userSettingsLog, "Stored settings can't be read: {0}",
               table ? "not a table" : table.error());
    return {};
}

// Null if the table doesn't have the section. Members that don't fit keep their defaults.
std::shared_ptr<void> FindSectionIn(const Json& table, const SettingsSection& section) {
    const Json* const values = table.Find(section.key);
    if (!values || values->Is() != Json::Kind::Table) return nullptr;
    auto object = section.make();
    std::vector<std::string> problems;
    JsonSerializer::FromTree(*values, *section.members, object.get(), problems);
    for (const std::string& problem : problems)
        Log::Warning(userSettingsLog, "In the settings \"{0}\", {1}", section.key, problem);
    return object;
}

// Null if the section is missing, or if any part of it can't be read.
std::shared_ptr<void> FindIntactSectionIn(const Json& table, const SettingsSection& section) {
    const Json* const values = table.Find(section.key);
    if (!values) return nullptr;
    auto object = section.make();
    return ReadSectionStrictly(section, *values, object.get()).empty() ? object : nullptr;
}

std::shared_ptr<void> ReadOrCreateSection(const Json& table, const SettingsSection& section) {
    auto object = FindSectionIn(table, section);
    return object ? object : section.make();
}
}  // namespace

UserSettingsManager::UserSettingsManager(int dataVersion,
                                         IUserSettingsCloudSynchronizer& synchronizer,
                                         UserSettingsInitializationData initialization,
                                         const IUserSettingsDataValidation* validation,
                                         const SettingsSections& sections)
    : dataVersion_(dataVersion),
      synchronizer_(synchronizer),
      initialization_(std::move(initialization)),
      validation_(validation),
      synced_(synchronizer.SettingsSynced.Connect([this] { SettingsSynced.Raise(); })),
      flushRequested_(KorvanePlayerPrefs::FlushRequested.Connect([this] { WriteChanges(); })) {
    for (const SettingsSection* section : sections.InMergeOrder())
        sections_.push_back({*section, section->make()});
    MarkAllOutdated();
    LoadCloudCopy();
    LoadSections();
    MergeReadableSections();
}

// ---------------------------------------------------------------- stored tables
void UserSettingsManager::LoadCloudCopy() {
    const std::string text = KorvanePlayerPrefs::GetSignedString(cachedCloudKey);
    if (text.empty()) return;
    auto copy = JsonSerializer::Decode<CloudCopy>(text);
    if (!copy)
        return Log::Error(userSettingsLog, "The stored copy from the cloud can't be read: {0}",
                          copy.error());
    initialization_.versionConverter(copy->PrivateSettings, copy->PublicSettings);
    CacheCloudCopy(std::move(*copy));
}

void UserSettingsManager::LoadSections() {
    Json privateSettings = LoadTable(localPrivateKey), publicSettings = LoadTable(localPublicKey);
    const bool isNewPlayer =
        privateSettings.Is() == Json::Kind::Null && publicSettings.Is() == Json::Kind::Null;
    if (isNewPlayer) return initialization_.defaultSettingsHandler(*this);
    initialization_.versionConverter(privateSettings, publicSettings);
    ReadTable(Table::Private, privateSettings);
    ReadTable(Table::Public, publicSettings);
}

const std::string& UserSettingsManager::TextOf(std::size_t section) const {
    const LiveSection& live = sections_[section];
    if (written_[section].isOutdated)
        written_[section].text = JsonSerializer::Write(*live.section.members, live.object.get());
    return written_[section].text;
}

std::string UserSettingsManager::ToText(Table side) const {
    std::string text = "{\"_settingsVersion\":" + std::to_string(dataVersion_);
    for (std::size_t i = 0; i < sections_.size(); ++i)
        if (sections_[i].section.table == side)
            text += "," + JsonSerializer::Encode(sections_[i].section.key) + ":" + TextOf(i);
    return text + "}";
}

Json UserSettingsManager::ToTable(Table side) const {
    return JsonSerializer::Decode<Json>(ToText(side)).value();
}

// Listeners of SettingsSaved may change something again, which is then written the next time.
void UserSettingsManager::WriteChanges() {
    if (!savePending_ || isReplaced_) return;
    if (validation_)
        for (const Table side : {Table::Private, Table::Public})
            validation_->Validate(ToTable(side));
    KorvanePlayerPrefs::SetSignedString(localPrivateKey, ToText(Table::Private));
    KorvanePlayerPrefs::SetSignedString(localPublicKey, ToText(Table::Public));
    for (std::size_t i = 0; i < sections_.size(); ++i)
        written_[i].isOutdated = sections_[i].object.use_count() > 1;
    savePending_ = false;
    SettingsSaved.Raise();
}

// ---------------------------------------------------------------- sections
std::shared_ptr<void> UserSettingsManager::FindSection(TypeId type) const {
    const auto found = std::ranges::find(sections_, type,
                                         [](const LiveSection& live) { return live.section.type; });
    if (found == sections_.end()) return nullptr;
    written_[std::size_t(found - sections_.begin())].isOutdated = true;
    return found->object;
}

std::vector<IUserSettings::LiveSection> UserSettingsManager::GetAllSettings() const {
    MarkAllOutdated();
    return sections_;
}

void UserSettingsManager::ResetSection(TypeId type) {
    for (auto& [section, object] : sections_)
        if (section.type == type) object = section.make();
    MarkAllOutdated();
}

std::shared_ptr<void> UserSettingsManager::ReadSection(TypeId type,
                                                       const SettingsTables& raw) const {
    for (const auto& [section, object] : sections_)
        if (section.type == type)
            return ReadOrCreateSection(SelectTable(raw, section.table), section);
    throw std::logic_error(Format("{0} isn't a section of the settings", type.FullName()));
}

SettingsTables UserSettingsManager::ReadTables(std::string_view json) const {
    return ParseTables(json).value_or(SettingsTables());
}

void UserSettingsManager::ReadTable(Table side, const Json& table) {
    for (auto& [section, object] : sections_)
        if (section.table == side) object = ReadOrCreateSection(table, section);
    MarkAllOutdated();
}

SettingsTables UserSettingsManager::UserSettingsToHashTable() const {
    return {GetPrivateSettings(), GetPublicSettings()};
}

// ---------------------------------------------------------------- restoring
std::expected<void, std::string> UserSettingsManager::Restore(std::string_view userSettingsJson) {
    const auto tables = ParseTables(userSettingsJson);
    if (!tables) return std::unexpected(tables.error());
    return Restore(*tables);
}

std::expected<void, std::string> UserSettingsManager::Restore(const SettingsTables& tables) {
    SettingsTables converted = tables;
    initialization_.versionConverter(converted.privateSettings, converted.publicSettings);
    std::vector<LiveSection> restored = sections_;
    for (const auto& [side, name] :
         {std::pair(Table::Public, "public"), {Table::Private, "private"}})
        if (const std::string wrong = ReadRestored(side, SelectTable(converted, side), restored);
            !wrong.empty())
            return std::unexpected(
                Format("Nothing was restored, because the {0} settings {1}", name, wrong));
    sections_.swap(restored);
    MarkAllOutdated();
    SaveLocalSettings();
    return {};
}

// Stricter than a normal start: damaged data mustn't turn into an empty player.
std::string UserSettingsManager::ReadRestored(Table side, const Json& table,
                                              std::vector<LiveSection>& restored) {
    if (table.Is() != Json::Kind::Table) return "are missing";
    for (auto& [section, object] : restored) {
        if (section.table != side) continue;
        object = section.make();
        const Json* const values = table.Find(section.key);
        if (!values) continue;
        const std::string problem = ReadSectionStrictly(section, *values, object.get());
        if (!problem.empty()) return Format("are damaged in \"{0}\": {1}", section.key, problem);
    }
    return {};
}

// ---------------------------------------------------------------- the cloud's copy
const UserSettingsDTO& UserSettingsManager::Get() const {
    if (cloudSettings_) return *cloudSettings_;
    throw std::logic_error("The cloud has sent no copy of the settings yet");
}

void UserSettingsManager::Set(std::optional<UserSettingsDTO> userSettings) {
    if (isReplaced_) return;
    std::optional<CloudCopy> copy;
    if (userSettings) copy.emplace(*userSettings, FindUnmerged(*userSettings));
    CacheCloudCopy(std::move(copy));
    StoreCloudCopy();
}

void UserSettingsManager::CacheCloudCopy(std::optional<CloudCopy> copy) {
    cloudSettings_ = std::move(copy);
    cloudTexts_.assign(sections_.size(), {});
    if (!cloudSettings_) return;
    const SettingsTables tables{cloudSettings_->PrivateSettings, cloudSettings_->PublicSettings};
    for (std::size_t i = 0; i < sections_.size(); ++i) {
        const SettingsSection& section = sections_[i].section;
        if (const auto object = FindIntactSectionIn(SelectTable(tables, section.table), section))
            cloudTexts_[i] = JsonSerializer::Write(*section.members, object.get());
    }
}

SettingsTables UserSettingsManager::ConvertCopy(const UserSettingsDTO& copy) const {
    SettingsTables tables{copy.PrivateSettings, copy.PublicSettings};
    initialization_.versionConverter(tables.privateSettings, tables.publicSettings);
    return tables;
}

// The cloud's copy as far as it has been merged into the current sections.
SettingsTables UserSettingsManager::GetMergedTables() const {
    if (!cloudSettings_) return {};
    SettingsTables merged = ConvertCopy(*cloudSettings_);
    for (const LiveSection& live : sections_)
        if (const Json* const before = cloudSettings_->Unmerged.Find(live.section.key))
            (live.section.table == Table::Private ? merged.privateSettings : merged.publicSettings)
                .Set(live.section.key, *before);
    return merged;
}

// Returns the sections that this version can't read, because a newer one wrote them or they are
// damaged.
Json UserSettingsManager::FindUnmerged(const UserSettingsDTO& copy) const {
    const SettingsTables tables = ConvertCopy(copy), merged = GetMergedTables();
    Json unmerged = Json::Table({});
    for (const Table side : {Table::Private, Table::Public})
        for (const auto& [key, values] : SelectTable(tables, side).Members())
            if (key != settingsVersion) unmerged.Set(key, Json());
    for (const auto& [section, object] : sections_) {
        if (!unmerged.Find(section.key)) continue;
        const Json* const before = SelectTable(merged, section.table).Find(section.key);
        if (FindIntactSectionIn(SelectTable(tables, section.table), section)) {
            unmerged.Remove(section.key);
            continue;
        }
        Log::Warning(userSettingsLog,
                     "The cloud's copy of \"{0}\" can't be read, so it stays unchanged",
                     section.key);
        if (before) unmerged.Set(section.key, *before);
    }
    return unmerged;
}

void UserSettingsManager::MergeLocalWithData(const UserSettingsDTO& userSettings) {
    const SettingsTables newest = ConvertCopy(userSettings), last = GetMergedTables(),
                         before = UserSettingsToHashTable();
    MarkAllOutdated();
    try {
        for (const LiveSection& live : sections_) MergeSection(live, newest, last);
    } catch (...) {
        RestoreSections(before);
        throw;
    }
    Set(userSettings);
    SaveLocalSettings();
    SettingsMerged.Raise();
}

// Leaves the section as it is if there is nothing new. Returns false if the newest copy doesn't
// have it or it can't be read.
bool UserSettingsManager::MergeSection(const LiveSection& live, const SettingsTables& newest,
                                       const SettingsTables& last) {
    const SettingsSection& section = live.section;
    const auto theirs = FindIntactSectionIn(SelectTable(newest, section.table), section);
    if (!theirs) return false;
    const auto known = FindIntactSectionIn(SelectTable(last, section.table), section);
    const auto textOf = [&](const auto& object) {
        return JsonSerializer::Write(*section.members, object.get());
    };
    if (!known || textOf(theirs) != textOf(known))
        section.merge(live.object.get(), theirs.get(), known.get());
    return true;
}

// After an update, the program may be able to read sections that it couldn't read before.
void UserSettingsManager::MergeReadableSections() {
    if (!cloudSettings_ || cloudSettings_->Unmerged.Members().empty()) return;
    const SettingsTables newest = ConvertCopy(*cloudSettings_), last = GetMergedTables();
    for (const LiveSection& live : sections_) {
        if (!cloudSettings_->IsUnmerged(live.section.key) || !MergeSection(live, newest, last))
            continue;
        cloudSettings_->Unmerged.Remove(live.section.key);
        SaveLocalSettings();
    }
    if (savePending_) StoreCloudCopy();
}

void UserSettingsManager::StoreCloudCopy() const {
    KorvanePlayerPrefs::SetSignedString(
        cachedCloudKey, cloudSettings_ ? JsonSerializer::Encode(*cloudSettings_) : "");
}

// Moves the values into the existing objects, because modules may hold them.
void UserSettingsManager::RestoreSections(const SettingsTables& before) {
    for (const auto& [section, object] : sections_)
        section.move(ReadOrCreateSection(SelectTable(before, section.table), section).get(),
                     object.get());
}

bool UserSettingsManager::IsChanged(std::size_t section) const {
    return !cloudSettings_->IsUnmerged(sections_[section].section.key) &&
           TextOf(section) != cloudTexts_[section];
}

bool UserSettingsManager::AnyLocalChanges() const {
    if (!cloudSettings_ || isReplaced_) return false;
    for (std::size_t i = 0; i < sections_.size(); ++i)
        if (IsChanged(i)) return true;
    return false;
}

void UserSettingsManager::GetChanges(Json& valuesToSet, Json& valuesToUnset) const {
    valuesToSet = valuesToUnset = Json::Table({});
    Get();  // throws if there is no copy
    for (std::size_t i = 0; i < sections_.size(); ++i) {
        if (!IsChanged(i)) continue;
        const SettingsSection& section = sections_[i].section;
        const std::string path =
            (section.table == Table::Private ? "privateSettings." : "publicSettings.") +
            section.key;
        const Json own = *JsonSerializer::Decode<Json>(TextOf(i));
        if (cloudTexts_[i].empty())
            valuesToSet.Set(path, own);
        else
            HashtableDifference::CollectDiffPaths(*JsonSerializer::Decode<Json>(cloudTexts_[i]),
                                                  own, path + ".", valuesToSet, valuesToUnset);
    }
}

// ---------------------------------------------------------------- another player
// Stores the settings as they arrived, because the next start converts them.
void UserSettingsManager::ReplaceForNextStart(const UserSettingsDTO& userSettings) {
    Set({});  // otherwise parts of the old player's copy would stay
    Set(userSettings);
    KorvanePlayerPrefs::SetSignedString(localPrivateKey,
                                        JsonSerializer::Encode(userSettings.PrivateSettings));
    KorvanePlayerPrefs::SetSignedString(localPublicKey,
                                        JsonSerializer::Encode(userSettings.PublicSettings));
    isReplaced_ = true;
}

// ---------------------------------------------------------------- synchronisation
void UserSettingsManager::SyncUserSettings() {
    FiberCtrl::Pool().Run(SyncUserSettingsAndWaitForFinish());
}

Routine UserSettingsManager::SyncUserSettingsAndWaitForFinish() {
    return synchronizer_.Synchronize({});
}
