// Opens the archives that contain level databases. A downloaded archive is preferred to the one
// that ships.
#pragma once
#include "ILevelAssetDatabase.h"
#include "LevelAssetDatabaseInfo.h"
#include "LevelAssetDatabasesSync.h"
#include "LevelAssetReferences.h"

#include <expected>
#include <map>

struct IAssetBundle;
struct IManualAssetBundlesHandler;

// An open archive. It's closed when this object and all levels from it have been released.
class LevelDatabaseBundle {
public:
    // The error says why the archive has no usable levels.
    static std::expected<std::shared_ptr<const LevelDatabaseBundle>, std::string> Open(
        std::shared_ptr<IAssetBundle> archive, std::string fileName);

    int Number() const { return number_; }  // different each time an archive is opened
    // Empty for the archive that ships.
    const std::string& AssetBundleName() const { return fileName_; }
    const LevelAssetReferencesDatabase& References() const { return *references_; }
    std::expected<std::string, std::string> ReadLevel(const std::string& assetId) const;

private:
    LevelDatabaseBundle() = default;
    std::shared_ptr<IAssetBundle> archive_;
    std::string fileName_;
    const LevelAssetReferencesDatabase* references_ = nullptr;  // owned by the archive
    int number_ = 0;
};

// Remembers which databases have been downloaded until they may replace those in use.
class LevelAssetDatabaseBundleListener {
public:
    LevelAssetDatabaseBundleListener(ILevelAssetDatabasesSync& sync,
                                     IManualAssetBundlesHandler& assetBundles,
                                     AvailableLevelAssetDatabaseInfo& infos);
    Event<const std::string&> DatabaseWasDownloadedWithId;

private:
    void RaiseDownloads();

    std::vector<std::string> readyToSyncDatabaseIds_;
    const Connection registered_, sync_;
};

class LevelDatabaseBundleLoader : public ILevelAssetDatabaseBundleLoader {
public:
    LevelDatabaseBundleLoader(LevelAssetDatabaseBundleListener& listener,
                              const AvailableLevelAssetDatabaseInfo& infos,
                              IManualAssetBundlesHandler& assetBundles)
        : infos_(infos),
          assetBundles_(assetBundles),
          downloaded_(listener.DatabaseWasDownloadedWithId.Connect(
              [this](const std::string& id) { ReloadBundle(id); })) {}

    bool HasBundle(const std::string& databaseId);
    // Null if the id is unknown or there's no archive for it. Throws if the one that ships can't be
    // used.
    std::shared_ptr<const LevelDatabaseBundle> GetBundle(const std::string& databaseId);
    // Returns the shipped archive that a downloaded one has replaced, or null if nothing
    // was replaced.
    std::shared_ptr<const LevelDatabaseBundle> GetReplacedBundle(const std::string& databaseId);

private:
    using Bundle = std::shared_ptr<const LevelDatabaseBundle>;
    Bundle OpenDownloaded(const LevelAssetDatabaseInfo& info) const;
    static Bundle OpenEmbedded(const LevelAssetDatabaseInfo& info);
    void ReloadBundle(const std::string& databaseId);

    const AvailableLevelAssetDatabaseInfo& infos_;
    IManualAssetBundlesHandler& assetBundles_;
    std::map<std::string, Bundle> cache_, replacedBundles_;
    const Connection downloaded_;
};

// Callers can keep this object, even if the archive behind it is replaced.
class LevelAssetDatabaseFromBundles : public ILevelAssetDatabase {
public:
    LevelAssetDatabaseFromBundles(std::string id, LevelDatabaseBundleLoader& loader)
        : id_(std::move(id)), loader_(loader) {}

    const std::string& Id() const override { return id_; }
    int NumAvailable() const override;
    int GetRevision() const override;
    std::string GetAssetBundleName() const override;
    bool IsLoaded() const override { return Bundle() != nullptr; }
    std::unique_ptr<ILevelAssetProxy> Get(int index, std::string trackId) const override;
    const LevelAssetDatabaseMetaData* MetaData() const override;

    std::shared_ptr<const LevelDatabaseBundle> Bundle() const { return loader_.GetBundle(id_); }
    std::shared_ptr<const LevelDatabaseBundle> ReplacedBundle() const {
        return loader_.GetReplacedBundle(id_);
    }

private:
    const std::string id_;
    LevelDatabaseBundleLoader& loader_;
};

class LevelAssetDatabaseGetter : public ILevelAssetDatabaseGetter {
public:
    LevelAssetDatabaseGetter(const AvailableLevelAssetDatabaseInfo& infos,
                             LevelDatabaseBundleLoader& loader)
        : infos_(infos), loader_(loader) {}
    ILevelAssetDatabase& Get(const std::string& databaseId) override;

private:
    const AvailableLevelAssetDatabaseInfo& infos_;
    LevelDatabaseBundleLoader& loader_;
    std::map<std::string, LevelAssetDatabaseFromBundles> cache_;
};

struct LevelAssetDatabasesSystem {
    LevelAssetDatabasesSystem(ILevelAssetDatabasesSync& sync,
                              IManualAssetBundlesHandler& assetBundles)
        : listener(sync, assetBundles, databaseInfos),
          bundleLoader(listener, databaseInfos, assetBundles) {
        databaseInfos.Register(MainLevelDatabaseInfo());
    }

    AvailableLevelAssetDatabaseInfo databaseInfos;
    LevelAssetDatabaseBundleListener listener;
    LevelDatabaseBundleLoader bundleLoader;
    LevelAssetDatabaseGetter databaseGetter{databaseInfos, bundleLoader};
};
