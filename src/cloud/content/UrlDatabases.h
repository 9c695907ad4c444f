// Finds the file of each archive. One database ships with the program; others are in the current
// manifest.
#pragma once
#include "ContentRecords.h"
#include "foundation/events/event.h"

#include <memory>
#include <optional>
#include <unordered_map>
#include <unordered_set>

// Plain names have only letters, digits and "-_.", aren't empty, and don't start with a dot. Names
// from outside must be plain, because they end up in paths and addresses.
bool IsPlainFileName(std::string_view name);

struct IAssetBundleUrlDatabase {
    virtual ~IAssetBundleUrlDatabase() = default;
    // Throws if the identifier isn't in the database: ask IdExists first.
    virtual const AssetBundleDatabaseEntry& GetEntry(const AssetIdentifier& assetId) const = 0;
    virtual bool IdExists(const AssetIdentifier& assetId) const = 0;
    virtual std::vector<AssetBundleDatabaseEntry> Entries() const = 0;
};

// If two rows have the same id, one that ships wins, otherwise the first.
class AssetBundleUrlDatabase final : public IAssetBundleUrlDatabase {
public:
    // Leaves out rows whose file names aren't plain, and logs them.
    explicit AssetBundleUrlDatabase(const AssetBundleUrlDatabaseAsset& asset);
    static std::unique_ptr<AssetBundleUrlDatabase> ReadShipped();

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

    // The database that was registered first wins; the shipped one comes last.
    const AssetBundleDatabaseEntry& GetEntry(const AssetIdentifier& assetId) const override;
    bool IdExists(const AssetIdentifier& assetId) const override { return Find(assetId); }
    // If several databases have the same id, the list contains the entry of the one registered
    // last.
    std::vector<AssetBundleDatabaseEntry> Entries() const override;

private:
    const AssetBundleDatabaseEntry* Find(const AssetIdentifier& assetId) const;

    const Database embeddedDatabase_;  // may be null
    std::vector<Database> registeredDatabases_;
};

// Checks whether an archive ships with this program, regardless of a newer manifest.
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
