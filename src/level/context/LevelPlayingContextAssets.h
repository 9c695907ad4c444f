/*
 * Keeps downloaded archives open in a map, together with the list found in each, until
 * RemoveLoadedBundle drops the entry.
 */
#pragma once
#include "ILevelPlayingContextAssets.h"

#include <map>

struct IAssetBundle;
struct IDownloadRequestFactory;
struct IExistenceQuerier;

class LevelPlayingContextAssetsLoader final : public ILevelPlayingContextAssetsLoader {
public:
    LevelPlayingContextAssetsLoader(IDownloadRequestFactory& downloadRequestFactory,
                                    IExistenceQuerier& existenceQuerier)
        : downloadRequestFactory_(downloadRequestFactory), existenceQuerier_(existenceQuerier) {}

    bool IsReadyToBeLoaded(const Bundle& bundle) const override;
    bool IsLoaded(const Bundle& bundle) const override;
    // Gives up this loader's share of the archive, so pointers from Load mustn't be used
    // afterwards. Does nothing for an archive that isn't in the map.
    void RemoveLoadedBundle(const Bundle& bundle) override { loaded_.erase(bundle.bundleId); }
    const LevelPlayingContextPrefabs* Load(const Bundle& bundle) override;
    Routine Load(Bundle bundle,
                 EnumeratorResult<const LevelPlayingContextPrefabs*> loaded) override;
    Routine LoadAndCacheBundle(Bundle bundle, EnumeratorResult<bool> succeeded) override;
    Routine StartDownload(Bundle bundle, EnumeratorResult<bool> succeeded) override;

private:
    // An entry exists from the moment the archive is open. `assets` stays null until Load has
    // found the list.
    struct Loaded {
        std::shared_ptr<IAssetBundle> archive;
        const LevelPlayingContextPrefabs* assets = nullptr;  // owned by the archive
    };
    // Both are held by reference and have to outlive the loader.
    IDownloadRequestFactory& downloadRequestFactory_;
    IExistenceQuerier& existenceQuerier_;
    std::map<std::string, Loaded> loaded_;  // by the archive's id
};
