// Plays the part of the service that lists archives: "Content.Offer" names a folder that "archives"
// has written. What it announces is fetched, also what it announces later on, and all other
// archives that it has come from there too. This is remembered for the next start.
#pragma once
#include "IManualAssetBundlesHandler.h"
#include "UrlGetters.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/date.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <map>

struct IAssetBundleDownloader;

class OfferedContent final : public IManualAssetBundlesHandler, public IUrlGetter {
public:
    OfferedContent(IAssetBundleDownloader& downloader,
                   const AutomaticAssetBundlesParameters& service);

    // Says what is wrong with the folder, or nothing.
    std::string Offer(const std::string& folder);
    void Forget();
    bool IsFetching() const { return !fetching_.IsTerminated(); }

    // On the service where the folder lacks it: the manifest in use may be older than that.
    std::string GetUrl(const std::string& filename) const override;

    std::optional<ManualAssetBundle> GetAssetBundle(const std::string& assetBundleId) override;
    std::optional<AssetBundleInfo> GetCachedAssetBundleInfo(
        const std::string& assetBundleId) const override;
    void RegisterForAutomaticDownload(
        std::string assetBundleId, std::function<void(const std::string&)> onBundleReady) override;
    void CheckForDownloads() override;
    void Refuse(const std::string& assetBundleId) override;

private:
    using Infos = std::map<std::string, AssetBundleInfo>;
    struct PersistableState {
        std::string Folder;
        // The last one of each that was here stays in use until the new one is.
        Infos AvailableAssetBundles, ReadyAssetBundles;
        std::vector<std::string> RefusedFilenames;

        void Members(MemberList& m) {
            m("Folder", Folder);
            m("AvailableAssetBundles", AvailableAssetBundles);
            m("ReadyAssetBundles", ReadyAssetBundles);
            m("RefusedFilenames", RefusedFilenames);
        }
    };
    std::string ReadList();  // says what is wrong with it
    bool ReadChangedList();  // whether it had changed
    Routine Watch();
    Routine FetchAll();
    Routine Fetch(std::string assetBundleId);
    bool IsReady(const std::string& assetBundleId) const;

    IAssetBundleDownloader& downloader_;
    const CloudUrlGetter service_;
    PlayerPrefsSignedString slot_{"AssetBundles", "OfferedContent"};
    LocalStorageJSONObject<PersistableState> storage_{slot_};
    PersistableState state_ = storage_.Load();
    std::map<std::string, std::function<void(const std::string&)>> onBundleReady_;
    DateTime listWritten_;
    Fiber fetching_, watching_;
};
