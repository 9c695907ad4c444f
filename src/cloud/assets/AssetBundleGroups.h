/*
 * Declares the downloader, the group, its repository and its factory, and joins them in one system
 * object. Ownership decides how long an archive stays open: the group's entries hold shared
 * pointers, while the downloader only remembers weak ones. Groups refer to the downloader, so they
 * must not be used after it's gone.
 */
#pragma once
#include "IAssetBundleGroup.h"

#include <map>
#include <set>

struct IDownloadRequestFactory;
struct IExistenceQuerier;

// Shared by all groups. Requests for an archive that is being opened wait for it.
class AssetBundleGroupDownloader {
public:
    AssetBundleGroupDownloader(IExistenceQuerier& existenceQuerier,
                               IDownloadRequestFactory& downloadRequestFactory)
        : existenceQuerier_(existenceQuerier), downloadRequestFactory_(downloadRequestFactory) {}

    bool IsLocalAvailable(const std::string& guid) const;
    // The result is null if the archive doesn't exist, or can't be fetched or opened.
    Routine DownloadBundle(std::string guid,
                           EnumeratorResult<std::shared_ptr<IAssetBundle>> result);

private:
    IExistenceQuerier& existenceQuerier_;
    IDownloadRequestFactory& downloadRequestFactory_;
    // Weak, so that this map doesn't keep an archive open once the last group lets go of it. An
    // expired pointer stays until the archive is opened again.
    std::map<std::string, std::weak_ptr<IAssetBundle>> openArchives_;
    // Names of archives being opened; DownloadBundle waits while its own is in here.
    std::set<std::string> openingArchives_;
};

class AssetBundleGroup final : public IAssetBundleGroup {
public:
    AssetBundleGroup(std::string id, AssetBundleGroupDownloader& downloader)
        : id_(std::move(id)), downloader_(downloader) {}

    const std::string& Id() const override { return id_; }
    void AddBundle(const std::string& guid) override;
    bool IsAllAvailable() const override;
    std::shared_ptr<IAssetBundle> TryGetBundleFromGuid(const std::string& guid) const override;
    Routine DownloadAll(EnumeratorResult<bool> succeeded) override;
    // Forgets the guids as well, so they must be added again before the group can load anything.
    void UnloadAllBundles() override { entries_.clear(); }

private:
    struct Entry {
        std::string guid;
        // Null until the archive has been opened for this entry.
        std::shared_ptr<IAssetBundle> bundle;
    };
    // The pointer is valid only until entries_ changes, so don't use it after a yield.
    Entry* Find(const std::string& guid);
    Routine DownloadArchive(std::string guid);
    Routine LoadAsset(std::string guid,
                      std::function<void(const std::string& path)> found) override;

    const std::string id_;
    AssetBundleGroupDownloader& downloader_;
    std::vector<Entry> entries_;  // in the order in which they were added
};

class AssetBundleGroupRepository final : public IAssetBundleGroupRepository {
public:
    std::shared_ptr<IAssetBundleGroup> Find(const std::string& id) const override;
    void Add(std::shared_ptr<IAssetBundleGroup> group) override;
    void RemoveAndUnload(const std::string& id) override;

private:
    // Shared, so callers may hold a group after it has been removed.
    std::map<std::string, std::shared_ptr<IAssetBundleGroup>> groups_;
};

class AssetBundleGroupFactory final : public IAssetBundleGroupFactory {
public:
    explicit AssetBundleGroupFactory(AssetBundleGroupDownloader& downloader)
        : downloader_(downloader) {}
    std::shared_ptr<IAssetBundleGroup> Create(std::string id) override {
        return std::make_shared<AssetBundleGroup>(std::move(id), downloader_);
    }

private:
    AssetBundleGroupDownloader& downloader_;
};

struct AssetBundleGroupSystem {
    AssetBundleGroupSystem(IExistenceQuerier& existenceQuerier,
                           IDownloadRequestFactory& downloadRequestFactory)
        : downloader(existenceQuerier, downloadRequestFactory) {}

    // Declared before the factory, whose initializer refers to it; that way, it's also destroyed
    // last.
    AssetBundleGroupDownloader downloader;
    AssetBundleGroupRepository repository;
    AssetBundleGroupFactory factory{downloader};
};
