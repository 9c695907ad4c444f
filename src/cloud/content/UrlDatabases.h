// Tells the file of each archive. One database ships with the program, others come and go with
// manifests that were fetched.
#pragma once
#include "ContentRecords.h"
#include "foundation/events/event.h"

#include <memory>
#include <optional>
#include <unordered_map>
#include <unordered_set>

// Names from outside become the ends of paths and addresses: letters, digits and "-_." only.
bool IsPlainFileName(std::string_view name);

struct IAssetBundleUrlDatabase {
    virtual ~IAssetBundleUrlDatabase() = default;
    // An identifier that isn't there is an error: ask IdExists before.
    virtual const AssetBundleDatabaseEntry& GetEntry(const AssetIdentifier& assetId) const = 0;
    virtual bool IdExists(const AssetIdentifier& assetId) const = 0;
    virtual std::vector<AssetBundleDatabaseEntry> Entries() const = 0;
};

// Of two rows with one id the first counts, and one that ships before one that doesn't.
class AssetBundleUrlDatabase final : public IAssetBundleUrlDatabase {
public:
    // Rows whose file names lead somewhere else are left out, with a line in the log.
    explicit AssetBundleUrlDatabase(const AssetBundleUrlDatabaseAsset& asset);
    // The one that ships with the program.
    static std::unique_ptr<AssetBundleUrlDatabase> Shipped();

    const AssetBundleDatabaseEntry& GetEntry(const AssetIdentifier& assetId) const override;
    bool IdExists(const AssetIdentifier& assetId) const override { return Find(assetId); }
    std::vector<AssetBundleDatabaseEntry> Entries() const override { return entries_; }

    const AssetBundleDatabaseEntry* Find(const AssetIdentifier& assetId) const;

private:
    std::vector<AssetBundleDatabaseEntry> entries_;
    std::unordered_map<std::int32_t, std::size_t> assetIdToEntry_;
};

class UrlDatabaseRegistry final : public IAssetBundleUrlDatabase {
public:
    using Database = std::shared_ptr<const AssetBundleUrlDatabase>;
    explicit UrlDatabaseRegistry(Database embeddedDatabase)
        : embeddedDatabase_(std::move(embeddedDatabase)) {}

    Event<> RegisteredUrlsChanged;
    void RegisterDatabase(Database database);
    void UnregisterDatabase(const Database& database);

    // The first that was registered wins, the shipped one comes last.
    const AssetBundleDatabaseEntry& GetEntry(const AssetIdentifier& assetId) const override;
    bool IdExists(const AssetIdentifier& assetId) const override { return Find(assetId); }
    // In this list the last one that was registered wins.
    std::vector<AssetBundleDatabaseEntry> Entries() const override;

private:
    const AssetBundleDatabaseEntry* Find(const AssetIdentifier& assetId) const;

    const Database embeddedDatabase_;  // may be none
    std::vector<Database> registeredDatabases_;
};

// Which archives ship with this program, whatever a newer manifest says.
struct ILocalBundles {
    virtual ~ILocalBundles() = default;
    virtual bool IsBundleLocal(const AssetBundleDatabaseEntry& entry) const = 0;
};

class LocalBundles final : public ILocalBundles {
public:
    bool IsBundleLocal(const AssetBundleDatabaseEntry& entry) const override;

private:
    mutable std::optional<std::unordered_set<std::string>> filenames_;  // read when first needed
};
