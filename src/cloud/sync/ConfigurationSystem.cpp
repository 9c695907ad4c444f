/*
 * Chooses between the stored and the shipped configuration document, and turns the chosen one into
 * one object for each section. At construction, a stored document whose start wasn't completed is
 * rejected before anything is loaded. A later download is checked, stored, and then replaces the
 * document in memory. Overrides are kept apart and merged in at each update of the repository, so
 * they outlast a new document but are never stored with it.
 */
#include "ConfigurationSystem.h"

#include "boot/configuration/ConfigurationDocument.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "diagnostics/crash/ICrashReporter.h"
#include "engine/files/roots.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"
#include "foundation/log/metrics.h"
#include "foundation/records/json_serializer.h"
#include "persistence/device/ISystemInfo.h"

#include <algorithm>

namespace {
constexpr LogCategory configuration{"Configuration"};

// Stored beside the document to tell which build and which shipped document it belongs to. If
// either differs, Get ignores the stored document.
struct LastStoredBundleVersion {
    int BundleVersion = 0;
    std::string MadeOf;  // digest of the shipped document

    void Members(MemberList& m) {
        m("BundleVersion", BundleVersion);
        m("MadeOf", MadeOf);
    }
};

std::string DigestOf(std::string_view document) {
    return ToHex(ComputeHash(HashKind::Md5, document));
}

// If the document can't be read, returns an empty one, so every section has its defaults.
Json ReadShippedDocument() {
    auto document = ConfigurationDocument::ReadShipped(fileRoots.content);
    if (document) return std::move(*document);
    Log::Error(configuration, "The shipped configuration can't be read: {0}", document.error());
    return Json::Table({});
}

// Returns the path of a list that is null in the new document, if any. Empty lists are sent as
// lists, so a null means that data was lost on the way, perhaps all prices.
std::string FindLostList(const Json& document, const Json& shipped) {
    for (const auto& [name, value] : shipped.Members()) {
        const Json* const now = document.Find(name);
        // A member that is absent isn't reported, only one that is explicitly null where the
        // shipped document has a list.
        if (!now) continue;
        if (value.Is() == Json::Kind::List && now->Is() == Json::Kind::Null) return name;
        // The path is put together on the way back: if "Prices" in the table "Shop" is null, the
        // inner call returns "Prices" and this one "Shop.Prices".
        if (const std::string below = FindLostList(*now, value); !below.empty())
            return name + "." + below;
    }
    return {};
}
}  // namespace

// ---------------------------------------------------------------- stored document
int PersistentConfiguration::VersionCode() const {
    // A text that doesn't start with a number counts as 0.
    return std::atoi(systemInfo_.GetVersionCode().c_str());
}

// Returns nothing if no document is stored, if it belongs to another build or shipped document, or
// if it's unreadable or empty. LoadDocument then falls back to the shipped one.
std::optional<Json> PersistentConfiguration::Get() const {
    if (!version_.Exists()) return {};
    const auto version = JsonSerializer::Decode<LastStoredBundleVersion>(version_.Load());
    if (!version || version->BundleVersion != VersionCode() ||
        version->MadeOf != ConfigurationDocument::DigestOfShipped(fileRoots.content))
        return {};
    auto document = JsonSerializer::Decode<Json>(document_.Load());
    if (!document || document->Members().empty()) return {};
    return std::move(*document);
}

void PersistentConfiguration::Save(const Json& rawConfiguration) {
    // Also deletes an older stored document, so the next start uses the shipped one unless another
    // is saved before. The caller can still use the rejected document for this run.
    if (IsRejected(rawConfiguration)) return Reset();
    document_.Save(JsonSerializer::Encode(rawConfiguration));
    version_.Save(JsonSerializer::Encode(LastStoredBundleVersion{
        VersionCode(), ConfigurationDocument::DigestOfShipped(fileRoots.content)}));
}

void PersistentConfiguration::Reset() {
    document_.Delete();
    version_.Delete();
}

void PersistentConfiguration::Reject(bool hasCrashed) {
    // The digest has to be taken before Reset deletes the text. It matches the one in IsRejected
    // because Save stores the same encoding that is hashed there. Without a stored document, an
    // earlier rejection stays in place.
    if (document_.Exists()) rejected_.Save({DigestOf(document_.Load()), hasCrashed});
    Reset();
}

bool PersistentConfiguration::IsRejected(const Json& rawConfiguration) const {
    return rejected_.Exists() &&
           rejected_.Load().Digest == DigestOf(JsonSerializer::Encode(rawConfiguration));
}

void PersistentConfiguration::OnStartCompleted() {
    // A rejection after a crash stays until another document is rejected, as only one digest is
    // kept.
    if (rejected_.Exists() && !rejected_.Load().HasCrashed) rejected_.Delete();
}

// ---------------------------------------------------------------- repository
std::shared_ptr<const void> ConfigurationRepository::GetConfig(TypeId type) const {
    // The caller shares ownership, so an object it holds stays valid after the next Set, but with
    // the old values. A type without a section gives null.
    const auto found = std::ranges::find(configs_, type, &decltype(configs_)::value_type::first);
    return found == configs_.end() ? nullptr : found->second;
}

void ConfigurationRepository::Set(const Json& document) {
    const Json* const version = document.Find("Version");
    // The synchronizer sends this number with its next request. A document without a version
    // counts as 0.
    version_ = version ? int(version->Integer()) : 0;
    GenerateInstances(document);
    const Metrics::Scope scope("repository.Set");
    // Raised last, so that listeners already find the new version and objects.
    ConfigurationUpdated.Raise();
}

void ConfigurationRepository::GenerateInstances(const Json& document) {
    const Metrics::Scope scope("GenerateInstances");
    configs_.clear();
    for (const ConfigurationSection& section : ConfigurationSections::All()) {
        const auto config = section.make();
        const Json* const values = document.Find(section.name);
        std::vector<std::string> problems;
        // If the section is missing or isn't a table, the object stays as make() created it, and
        // is still added below.
        if (values && values->Is() == Json::Kind::Table)
            JsonSerializer::FromTree(*values, *section.members, config.get(), problems);
        for (const std::string& problem : problems)
            Log::Error(configuration, "In the section {0}, {1}", section.name, problem);
        configs_.emplace_back(section.type, config);
    }
}

// ---------------------------------------------------------------- system
ConfigurationSystem::ConfigurationSystem(const ISystemInfo& systemInfo,
                                         IApplicationLifeCycleEvents& lifeCycle,
                                         const ICrashReporter& crashes)
    : stored_(systemInfo), bootCompleted_(lifeCycle.BootCompleted.Connect([this] {
          // From now on, UpdateRepository accepts a rejected document for this run. Whether it can
          // also be stored depends on OnStartCompleted, which drops a rejection without a crash.
          hasBooted_ = true;
          stored_.OnStartCompleted();
      })) {
    // This must come before LoadDocument, which would otherwise load the same document again.
    if (!lifeCycle.DidCompleteBootstrappingPreviousSession()) {
        Log::Info(configuration, "Deleting problematic configuration...");
        stored_.Reject(crashes.DidCrashInLastSession());
    }
    LoadDocument();
    UpdateRepository();
}

void ConfigurationSystem::LoadDocument() {
    const Metrics::Scope scope("GetConfigurationData");
    auto document = stored_.Get();
    document_ = document ? std::move(*document) : ReadShippedDocument();
}

void ConfigurationSystem::UpdateRepository() {
    repository.Set(ConfigurationDocument::Merge(document_, overrides_));
}

void ConfigurationSystem::UpdateRepository(const Json& rawConfiguration) {
    // Nothing has been stored or replaced at this point, so the current settings stay. If the
    // shipped document can't be read, the comparison is with an empty table and finds no lost
    // list.
    if (const std::string lost = FindLostList(rawConfiguration, ReadShippedDocument());
        !lost.empty())
        return Log::Error(configuration, "Ignored the new configuration, which lacks {0}", lost);
    // Settings may arrive while the game is still starting. If they broke an earlier start, they
    // might also break this one. They are requested again right after the start.
    if (!hasBooted_ && stored_.IsRejected(rawConfiguration))
        return Log::Info(configuration,
                         "This configuration broke an earlier start, so it's only used after this "
                         "start is complete");
    // The document is stored before it's used: if it breaks this start, the next one needs the
    // stored text to compute the digest for the rejection.
    stored_.Save(rawConfiguration);
    if (!hasBooted_) KorvanePlayerPrefs::WriteAndWait();  // in case this start crashes
    document_ = rawConfiguration;
    UpdateRepository();
}

void ConfigurationSystem::ResetRepository() {
    // The remembered rejection and the overrides of this run are kept.
    stored_.Reset();
    LoadDocument();
    UpdateRepository();
}

std::string ConfigurationSystem::OverrideSection(std::string_view section, std::string_view json) {
    const auto change = ConfigurationDocument::Change(section, json);
    if (!change) return change.error();
    // Adds to the earlier overrides instead of replacing them. After an error above, they stay
    // unchanged.
    overrides_ = ConfigurationDocument::Merge(overrides_, *change);
    UpdateRepository();
    return {};
}
