#include "UrlDatabases.h"

#include "engine/node/templates.h"
#include "foundation/log/log.h"

#include <algorithm>
#include <map>
#include <ranges>

namespace {
constexpr LogCategory urlDatabases{"AutomaticAssetBundles"};

std::logic_error MissingEntryError(const AssetIdentifier& assetId) {
    return std::logic_error("No entry found in any database for asset ID " +
                            assetId.GetFilenameId());
}
}  // namespace

bool IsPlainFileName(std::string_view name) {
    const auto isPlain = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
               c == '-' || c == '_' || c == '.';
    };
    return !name.empty() && !name.starts_with('.') && std::ranges::all_of(name, isPlain);
}

// ---------------------------------------------------------------- one database
AssetBundleUrlDatabase::AssetBundleUrlDatabase(const AssetBundleUrlDatabaseAsset& asset) {
    for (const AssetBundleDatabaseEntry& entry : asset.entries) {
        if (!IsPlainFileName(entry.Filename)) {
            Log::Warning(urlDatabases, "Left out \"{0}\", which isn't a plain file name",
                         entry.Filename);
            continue;
        }
        const auto [known, isNew] = assetIdToEntry_.try_emplace(entry.AssetId, entries_.size());
        if (isNew)
            entries_.push_back(entry);
        else if (AssetBundleDatabaseEntry& old = entries_[known->second];
                 entry.IsLocal && !old.IsLocal)
            old = entry;
    }
}

std::unique_ptr<AssetBundleUrlDatabase> AssetBundleUrlDatabase::ReadShipped() {
    return std::make_unique<AssetBundleUrlDatabase>(
        Templates::Current().GetData<AssetBundleUrlDatabaseAsset>(
            AssetBundleUrlDatabaseAsset::path));
}

const AssetBundleDatabaseEntry* AssetBundleUrlDatabase::Find(const AssetIdentifier& assetId) const {
    const auto found = assetIdToEntry_.find(assetId.GetHashCode());
    return found == assetIdToEntry_.end() ? nullptr : &entries_[found->second];
}

const AssetBundleDatabaseEntry& AssetBundleUrlDatabase::GetEntry(
    const AssetIdentifier& assetId) const {
    if (const auto* const entry = Find(assetId)) return *entry;
    throw MissingEntryError(assetId);
}

// ---------------------------------------------------------------- all of them
void UrlDatabaseRegistry::RegisterDatabase(Database database) {
    registeredDatabases_.push_back(std::move(database));
    RegisteredUrlsChanged.Raise();
}

void UrlDatabaseRegistry::UnregisterDatabase(const Database& database) {
    const auto found = std::ranges::find(registeredDatabases_, database);
    if (found != registeredDatabases_.end()) registeredDatabases_.erase(found);
    RegisteredUrlsChanged.Raise();
}

const AssetBundleDatabaseEntry* UrlDatabaseRegistry::Find(const AssetIdentifier& assetId) const {
    for (const Database& database : registeredDatabases_)
        if (const auto* const entry = database->Find(assetId)) return entry;
    return embeddedDatabase_ ? embeddedDatabase_->Find(assetId) : nullptr;
}

const AssetBundleDatabaseEntry& UrlDatabaseRegistry::GetEntry(
    const AssetIdentifier& assetId) const {
    if (const auto* const entry = Find(assetId)) return *entry;
    throw MissingEntryError(assetId);
}

std::vector<AssetBundleDatabaseEntry> UrlDatabaseRegistry::Entries() const {
    std::map<std::int32_t, AssetBundleDatabaseEntry> entriesById;
    const auto add = [&](const AssetBundleUrlDatabase& database) {
        for (AssetBundleDatabaseEntry& entry : database.Entries())
            entriesById[entry.AssetId] = std::move(entry);
    };
    if (embeddedDatabase_) add(*embeddedDatabase_);
    for (const Database& database : registeredDatabases_) add(*database);
    const auto values = std::views::values(entriesById);
    return {values.begin(), values.end()};
}

// ---------------------------------------------------------------- shipped archives
bool LocalBundles::IsBundleLocal(const AssetBundleDatabaseEntry& entry) const {
    if (!filenames_) {
        const auto* const database =
            Templates::Current().FindData<LocalBundlesDatabase>(LocalBundlesDatabase::path);
        filenames_.emplace();
        if (database) filenames_->insert(database->filenames.begin(), database->filenames.end());
    }
    return filenames_->contains(entry.Filename);
}
