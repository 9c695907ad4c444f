#include "ConfigurationSystem.h"

#include "boot/configuration/ConfigurationSections.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/log/log.h"
#include "foundation/log/metrics.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/json_text.h"
#include "persistence/device/ISystemInfo.h"

#include <algorithm>

namespace {
constexpr LogCategory configuration{"Configuration"};

struct LastStoredBundleVersion {
    int BundleVersion = 0;
    void Members(MemberList& m) { m("BundleVersion", BundleVersion); }
};

// Tables are joined; of all else the upper one counts.
Json Covered(Json below, const Json& above) {
    if (below.Is() != Json::Kind::Table || above.Is() != Json::Kind::Table) return above;
    for (const auto& [name, value] : above.Members()) {
        const Json* const covered = below.Find(name);
        below.Set(name, covered ? Covered(*covered, value) : value);
    }
    return below;
}

// A document that can't be read is an empty one: every section then has its defaults.
Json ShippedDocument() {
    const auto text =
        FileSystem::ReadAllText(fileRoots.content + "/Configuration/configuration.json");
    const auto document =
        text ? JsonText::Parse(*text, JsonText::Content) : std::unexpected(text.error());
    if (document) return document->Top().Tree();
    Log::Error(configuration, "The shipped configuration can't be read: {0}", document.error());
    return Json::Table({});
}
}  // namespace

// ---------------------------------------------------------------- stored document
int PersistentConfiguration::VersionCode() const {
    return std::atoi(systemInfo_.GetVersionCode().c_str());
}

Json PersistentConfiguration::Get() const {
    const auto document = JsonSerializer::Decode<Json>(document_.Load());
    return document ? *document : Json();
}

void PersistentConfiguration::Save(const Json& rawConfiguration) {
    document_.Save(JsonSerializer::Encode(rawConfiguration));
    version_.Save(JsonSerializer::Encode(LastStoredBundleVersion{VersionCode()}));
}

bool PersistentConfiguration::Exists() const {
    const auto version = JsonSerializer::Decode<LastStoredBundleVersion>(version_.Load());
    return version && version->BundleVersion == VersionCode() && !Get().Members().empty();
}

void PersistentConfiguration::Reset() {
    document_.Delete();
    version_.Delete();
}

// ---------------------------------------------------------------- repository
std::shared_ptr<const void> ConfigurationRepository::GetConfig(TypeId type) const {
    const auto found = std::ranges::find(configs_, type, &decltype(configs_)::value_type::first);
    return found == configs_.end() ? nullptr : found->second;
}

void ConfigurationRepository::Set(const Json& document) {
    const Json* const version = document.Find("Version");
    version_ = version ? int(version->Whole()) : 0;
    configs_.clear();
    for (const ConfigurationSection& section : ConfigurationSections::All()) {
        const auto config = section.make();
        const Json* const values = document.Find(section.name);
        std::vector<std::string> problems;
        if (values && values->Is() == Json::Kind::Table)
            JsonSerializer::FromTree(*values, *section.members, config.get(), problems);
        for (const std::string& problem : problems)
            Log::Error(configuration, "In the section {0}, {1}", section.name, problem);
        configs_.emplace_back(section.type, config);
    }
    ConfigurationUpdated.Raise();
}

// ---------------------------------------------------------------- system
ConfigurationSystem::ConfigurationSystem(const ISystemInfo& systemInfo,
                                         const IApplicationLifeCycleEvents& lastRun)
    : stored_(systemInfo) {
    if (!lastRun.DidCompleteBootstrappingPreviousSession()) {
        Log::Info(configuration, "Deleting problematic configuration...");
        stored_.Reset();
    }
    UpdateRepository();
}

void ConfigurationSystem::UpdateRepository() {
    repository.Set(Covered(stored_.Exists() ? stored_.Get() : ShippedDocument(), laidOver_));
}

void ConfigurationSystem::UpdateRepository(const Json& rawConfiguration) {
    stored_.Save(rawConfiguration);
    UpdateRepository();
}

void ConfigurationSystem::ResetRepository() {
    stored_.Reset();
    UpdateRepository();
}

std::string ConfigurationSystem::LayOver(std::string_view section, std::string_view json) {
    const auto known =
        std::ranges::find(ConfigurationSections::All(), section, &ConfigurationSection::name);
    if (known == ConfigurationSections::All().end())
        return Format("There is no section \"{0}\"", section);
    const auto document = JsonText::Parse(json, JsonText::Content);
    if (!document) return Format("{0} can't be read: {1}", json, document.error());
    std::vector<std::string> problems;
    document->Top().Read(*known->members, known->make().get(), problems);
    if (!problems.empty()) return Format("{0} doesn't fit: {1}", json, problems.front());
    laidOver_ = Covered(laidOver_, Json::Table({{std::string(section), document->Top().Tree()}}));
    UpdateRepository();
    return {};
}
