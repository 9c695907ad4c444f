#include "VideoLoading.h"

#include "VideoLog.h"
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/assets/asset_loader.h"

namespace {
using Bundle = std::shared_ptr<IAssetBundle>;

// The result stays null if the archive can't be loaded.
Routine LoadBundle(VideoLoadingServices services, std::string videoId,
                   EnumeratorResult<Bundle> bundle) {
    const AssetIdentifier identifier{videoId};
    EnumeratorResult<DownloadResult> download;
    if (VideoFileIOStorageTool::GetCachePath(videoId).empty() ||
        !services.existenceQuerier.DoesAssetBundleExist(identifier))
        download.value.error = "no archive has this name";
    else
        co_yield services.downloadRequestFactory.CreateRequest(identifier)->Download(download, {});
    if (download.value.Success())
        bundle.value = download.value.assetBundle;
    else
        Log::Warning(videoLog, "There is no film \"{0}\": {1}", videoId, download.value.error);
}

const std::string_view* FindFilm(const IAssetBundle& bundle, const std::string& videoId) {
    for (const std::string& path : bundle.FindAssets(""))
        if (const std::string_view* const film = AssetLoader::FindText(path, ".mp4"))
            if (!film->empty()) return film;
    Log::Warning(videoLog, "There is no film \"{0}\": its archive contains no film", videoId);
    return nullptr;
}
}  // namespace

Routine VideoTextAssetBundleLoader::LoadVideo(std::string videoId,
                                              EnumeratorResult<std::string> localVideoUrlResult) {
    const VideoLoadingServices services = services_;
    EnumeratorResult<Bundle> bundle;
    co_yield LoadBundle(services, videoId, bundle);
    const std::string_view* const film = bundle.value ? FindFilm(*bundle.value, videoId) : nullptr;
    if (film)
        co_yield services.localStorageTool.CacheVideoFromBytes(videoId, film, localVideoUrlResult);
}

Routine VideoLoaderForAssetBundles::LoadVideoAsset(
    std::string videoId, EnumeratorResult<std::optional<VideoLoaderResult>> result) {
    const VideoLoadingServices services = services_;
    EnumeratorResult<Bundle> bundle;
    co_yield LoadBundle(services, videoId, bundle);
    if (!bundle.value) co_return;
    EnumeratorResult<std::string> path;
    co_yield services.localStorageTool.CacheVideoFromBytes(videoId,
                                                           FindFilm(*bundle.value, videoId), path);
    result.value.emplace(path.value);
}
