// Fetches the archives that the service lists by name, if other modules have registered for them.
// The last complete version stays in use until a newer one is here.
#pragma once
#include "AvailableAssetBundles.h"

#include <set>

struct IAssetBundleDownloader;

// Remembers the versions that their owners were notified of, and those that were rejected.
class RememberedAssetBundles {
public:
    const AssetBundleInfo* Find(const std::string& assetBundleId) const;  // or null
    const AssetBundleInfos& All() const { return state_.bundles; }
    void Store(const std::string& assetBundleId, const AssetBundleInfo& info);
    void Clear(const std::string& assetBundleId);
    void ClearAll();

    void Reject(const std::string& assetBundleId, const std::string& url);
    bool IsRejected(const std::string& url) const { return state_.refused.contains(url); }

private:
    struct State {
        AssetBundleInfos bundles;
        std::map<std::string, std::string> refused;  // from address to name

        void Members(MemberList& m) {
            m("bundles", bundles);
            // Not named "refused", because older programs use that for archives that only they
            // can't read.
            m("unread", refused);
        }
    };

    PlayerPrefsUnsignedString slot_{"ManagedAssetBundles", "CachedAssetBundlesState"};
    LocalStorageJSONObject<State> storage_{slot_};
    State state_ = storage_.Load();
};

class ManualAssetBundlesHandler final : public IManualAssetBundlesHandler {
public:
    ManualAssetBundlesHandler(AvailableAssetBundleHandler& available,
                              IAssetBundleDownloader& downloader);

    std::optional<ManualAssetBundle> GetAssetBundle(const std::string& assetBundleId) override;
    std::optional<AssetBundleInfo> GetCachedAssetBundleInfo(
        const std::string& assetBundleId) const override;
    // Takes effect with the next list, or the next check.
    void RegisterForAutomaticDownload(std::string assetBundleId, OnReady onBundleReady) override {
        onBundleReady_[std::move(assetBundleId)] = std::move(onBundleReady);
    }
    void CheckForDownloads() override;
    void Reject(const std::string& assetBundleId) override;

    bool IsDownloading() const { return !downloadingUrls_.empty(); }

private:
    bool IsUsable(const AssetBundleInfo& info) const;
    void RemoveUnlisted();
    void NotifyOwner(const std::string& assetBundleId) const;
    void ReportReadyBundle(const std::string& assetBundleId, const AssetBundleInfo& info);
    Routine Download(std::string assetBundleId, AssetBundleInfo info);

    const AvailableAssetBundleHandler& availableBundles_;
    IAssetBundleDownloader& downloader_;
    RememberedAssetBundles knownBundles_;
    std::map<std::string, OnReady> onBundleReady_;
    std::set<std::string> downloadingUrls_;
    const Connection updated_;
};
