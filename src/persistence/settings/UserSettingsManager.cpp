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

constexpr const char *localPrivate = "UserSettingsManagerLocalPrivateUserSettings",
                     *localPublic = "UserSettingsManagerLocalPublicUserSettings",
                     *cachedCloud = "UserSettingsManagerCachedCloudUserSettings";

const Json& SideOf(const SettingsTables& tables, Table side) {
    return side == Table::Private ? tables.privateSettings : tables.publicSettings;
}

Json TableIn(const Json& values, std::string_view key) {
    const Json* const found = values.Find(key);
    return found && found->Is() == Json::Kind::Table ? *found : Json();
}

std::expected<SettingsTables, std::string> ParseTables(std::string_view json) {
    const auto document = JsonSerializer::Decode<Json>(json);
    if (!document) return std::unexpected(document.error());
    if (document->Is() != Json::Kind::Table)
        return std::unexpected("The text holds no table with settings");
    return SettingsTables{TableIn(*document, "privateSettings"),
                          TableIn(*document, "publicSettings")};
}

Json StoredTable(const char* name) {
    const std::string text = KorvanePlayerPrefs::GetSignedString(name);
    if (text.empty()) return {};
    const auto table = JsonSerializer::Decode<Json>(text);
    if (table && table->Is() == Json::Kind::Table) return *table;
    Log::Error(userSettingsLog, "Stored settings can't be read: {0}",
               table ? "they are no table" : table.error());
    return {};
}

// Null when the table hasn't got it. What doesn't fit keeps its default.
std::shared_ptr<void> FindIn(const Json& table, const SettingsSection& section) {
    const Json* const values = table.Find(section.key);
    if (!values || values->Is() != Json::Kind::Table) return nullptr;
    auto object = section.make();
    std::vector<std::string> problems;
    JsonSerializer::FromTree(*values, *section.members, object.get(), problems);
    for (const std::string& problem : problems)
        Log::Warning(userSettingsLog, "In the settings \"{0}\", {1}", section.key, problem);
    return object;
}

std::shared_ptr<void> ReadOrMake(const Json& table, const SettingsSection& section) {
    auto object = FindIn(table, section);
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
      collecting_(KorvanePlayerPrefs::Collecting.Connect([this] { WriteChanges(); })) {
    for (const SettingsSection* section : sections.InMergeOrder())
        live_.push_back({*section, section->make()});
    WriteAllAnew();
    LoadCloudCopy();
    LoadSections();
}

// ---------------------------------------------------------------- stored tables
void UserSettingsManager::LoadCloudCopy() {
    const std::string text = KorvanePlayerPrefs::GetSignedString(cachedCloud);
    if (text.empty()) return;
    auto copy = JsonSerializer::Decode<UserSettingsDTO>(text);
    if (!copy) return Log::Error(userSettingsLog, "The cloud's copy is lost: {0}", copy.error());
    initialization_.versionConverter(copy->PrivateSettings, copy->PublicSettings);
    cloudSettings_ = std::move(*copy);
}

void UserSettingsManager::LoadSections() {
    Json privateSettings = StoredTable(localPrivate), publicSettings = StoredTable(localPublic);
    const bool isNewPlayer =
        privateSettings.Is() == Json::Kind::Null && publicSettings.Is() == Json::Kind::Null;
    if (isNewPlayer) return initialization_.defaultSettingsHandler(*this);
    initialization_.versionConverter(privateSettings, publicSettings);
    SetPrivateSettings(privateSettings);
    SetPublicSettings(publicSettings);
}

std::string UserSettingsManager::ToText(Table side) const {
    std::string text = "{\"_settingsVersion\":" + std::to_string(dataVersion_);
    for (std::size_t i = 0; i < live_.size(); ++i) {
        const auto& [section, object] = live_[i];
        if (section.table != side) continue;
        if (written_[i].isOutdated)
            written_[i].text = "," + JsonSerializer::Encode(section.key) + ":" +
                               JsonSerializer::Write(*section.members, object.get());
        text += written_[i].text;
    }
    return text + "}";
}

Json UserSettingsManager::ToTable(Table side) const {
    return JsonSerializer::Decode<Json>(ToText(side)).value();
}

// A handler of the event may change something again: that is written the next time.
void UserSettingsManager::WriteChanges() {
    if (!savePending_) return;
    if (validation_)
        for (const Table side : {Table::Private, Table::Public})
            validation_->Validate(ToTable(side));
    KorvanePlayerPrefs::SetSignedString(localPrivate, ToText(Table::Private));
    KorvanePlayerPrefs::SetSignedString(localPublic, ToText(Table::Public));
    for (std::size_t i = 0; i < live_.size(); ++i)
        written_[i].isOutdated = live_[i].object.use_count() > 1;
    savePending_ = false;
    SettingsSaved.Raise();
}

// ---------------------------------------------------------------- sections
std::shared_ptr<void> UserSettingsManager::FindSection(TypeId type) const {
    const auto found =
        std::ranges::find(live_, type, [](const LiveSection& live) { return live.section.type; });
    if (found == live_.end()) return nullptr;
    written_[std::size_t(found - live_.begin())].isOutdated = true;
    return found->object;
}

std::vector<IUserSettings::LiveSection> UserSettingsManager::GetAllSettings() const {
    WriteAllAnew();
    return live_;
}

void UserSettingsManager::ResetSection(TypeId type) {
    for (auto& [section, object] : live_)
        if (section.type == type) object = section.make();
    WriteAllAnew();
}

std::shared_ptr<void> UserSettingsManager::ReadSection(TypeId type,
                                                       const SettingsTables& raw) const {
    for (const auto& [section, object] : live_)
        if (section.type == type) return ReadOrMake(SideOf(raw, section.table), section);
    throw std::logic_error(Format("{0} is no section of the settings", type.FullName()));
}

SettingsTables UserSettingsManager::ReadTables(std::string_view json) const {
    return ParseTables(json).value_or(SettingsTables());
}

void UserSettingsManager::ReadSide(Table side, const Json& table) {
    for (auto& [section, object] : live_)
        if (section.table == side) object = ReadOrMake(table, section);
    WriteAllAnew();
}

void UserSettingsManager::SetPrivateSettings(const Json& table) { ReadSide(Table::Private, table); }
void UserSettingsManager::SetPublicSettings(const Json& table) { ReadSide(Table::Public, table); }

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
    if (const std::string wrong = RestoreSide(Table::Public, tables.publicSettings); !wrong.empty())
        return std::unexpected(
            Format("Nothing was restored, since the public settings {0}", wrong));
    if (const std::string wrong = RestoreSide(Table::Private, tables.privateSettings);
        !wrong.empty())
        return std::unexpected(
            Format("Only the public settings were restored: the private ones {0}", wrong));
    SaveLocalSettings();
    return {};
}

// Here rubbish must not become an empty player.
std::string UserSettingsManager::RestoreSide(Table side, const Json& table) {
    if (table.Is() != Json::Kind::Table) return "are missing";
    std::vector<LiveSection> restored = live_;
    for (auto& [section, object] : restored) {
        if (section.table != side) continue;
        object = section.make();
        const Json* const values = table.Find(section.key);
        if (!values) continue;
        const std::string problem = ReadChecked(section, *values, object.get());
        if (!problem.empty()) return Format("are damaged in \"{0}\": {1}", section.key, problem);
    }
    live_.swap(restored);
    WriteAllAnew();
    return {};
}

// ---------------------------------------------------------------- the cloud's copy
const UserSettingsDTO& UserSettingsManager::Get() const {
    if (cloudSettings_) return *cloudSettings_;
    throw std::logic_error("The cloud has sent no copy of the settings yet");
}

void UserSettingsManager::Set(std::optional<UserSettingsDTO> userSettings) {
    cloudSettings_ = std::move(userSettings);
    KorvanePlayerPrefs::SetSignedString(
        cachedCloud, cloudSettings_ ? JsonSerializer::Encode(*cloudSettings_) : "");
}

void UserSettingsManager::MergeLocalWithData(const UserSettingsDTO& userSettings) {
    SettingsTables newest{userSettings.PrivateSettings, userSettings.PublicSettings}, last;
    initialization_.versionConverter(newest.privateSettings, newest.publicSettings);
    if (cloudSettings_) last = {cloudSettings_->PrivateSettings, cloudSettings_->PublicSettings};
    const SettingsTables before = UserSettingsToHashTable();
    WriteAllAnew();
    try {
        for (const auto& [section, object] : live_)
            if (const auto theirs = FindIn(SideOf(newest, section.table), section))
                section.merge(object.get(), theirs.get(),
                              FindIn(SideOf(last, section.table), section).get());
    } catch (...) {
        PutBack(before);
        throw;
    }
    Set(userSettings);
    SaveLocalSettings();
}

// Into the living objects, which modules may hold.
void UserSettingsManager::PutBack(const SettingsTables& before) {
    for (const auto& [section, object] : live_)
        section.move(ReadOrMake(SideOf(before, section.table), section).get(), object.get());
}

bool UserSettingsManager::AnyLocalChanges() const {
    return cloudSettings_ && (HashtableDifference::AnyDifference(cloudSettings_->PublicSettings,
                                                                 GetPublicSettings()) ||
                              HashtableDifference::AnyDifference(cloudSettings_->PrivateSettings,
                                                                 GetPrivateSettings()));
}

void UserSettingsManager::GetChanges(Json& valuesToSet, Json& valuesToUnset) const {
    valuesToSet = valuesToUnset = Json::Table({});
    HashtableDifference::CollectDiffPaths(Get().PrivateSettings, GetPrivateSettings(),
                                          "privateSettings.", valuesToSet, valuesToUnset);
    HashtableDifference::CollectDiffPaths(Get().PublicSettings, GetPublicSettings(),
                                          "publicSettings.", valuesToSet, valuesToUnset);
}

// ---------------------------------------------------------------- synchronisation
void UserSettingsManager::SyncUserSettings() {
    FiberCtrl::Pool().Run(SyncUserSettingsAndWaitForFinish());
}

Routine UserSettingsManager::SyncUserSettingsAndWaitForFinish() {
    return synchronizer_.Synchronize({});
}
