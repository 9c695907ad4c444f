// Loads films from their archives. Each archive has the film's id as its name, and contains one
// film. If a film can't be loaded, this logs why.
#pragma once
#include "VideoFileIOStorageTool.h"

#include <optional>

struct IAssetBundle;
struct IDownloadRequestFactory;
struct IExistenceQuerier;

// The type of the archives that contain films.
struct VideoBundles {
    static constexpr const char* TypeId = "VideoBundles";
};

struct IVideoLoader {
    virtual ~IVideoLoader() = default;
    // Pass an empty result. It receives the path of the film's file, or stays empty if the film
    // can't be loaded.
    virtual Routine LoadVideo(std::string videoId,
                              EnumeratorResult<std::string> localVideoUrlResult) = 0;
    virtual void ClearVideo(const std::string& videoId) = 0;
};

struct IVideoLoaderFactory {
    virtual ~IVideoLoaderFactory() = default;
    virtual std::unique_ptr<IVideoLoader> Create() = 0;
};

struct VideoLoadingServices {
    IDownloadRequestFactory& downloadRequestFactory;
    const IExistenceQuerier& existenceQuerier;
    IVideoLocalStorageTool& localStorageTool;
};

class VideoTextAssetBundleLoader final : public IVideoLoader {
public:
    explicit VideoTextAssetBundleLoader(const VideoLoadingServices& services)
        : services_(services) {}
    Routine LoadVideo(std::string videoId,
                      EnumeratorResult<std::string> localVideoUrlResult) override;
    void ClearVideo(const std::string& videoId) override {
        services_.localStorageTool.ClearVideoFromCache(videoId);
    }

private:
    const VideoLoadingServices services_;
};

class VideoLoaderFactory final : public IVideoLoaderFactory {
public:
    explicit VideoLoaderFactory(const VideoLoadingServices& services) : services_(services) {}
    std::unique_ptr<IVideoLoader> Create() override {
        return std::make_unique<VideoTextAssetBundleLoader>(services_);
    }

private:
    const VideoLoadingServices services_;
};

struct VideoLoadingSystem {
    VideoLoadingSystem(IDownloadRequestFactory& downloadRequestFactory,
                       IExistenceQuerier& existenceQuerier)
        : videoLoaderFactory({downloadRequestFactory, existenceQuerier, videoLocalStorageTool}) {}
    VideoFileIOStorageTool videoLocalStorageTool;
    VideoLoaderFactory videoLoaderFactory;
};

// ---------------------------------------------------------------- full-screen films
struct VideoLoaderResult {
    std::string LocalStorageVideoURL;  // empty if there is nothing to play
};

// The result is empty if the archive couldn't be loaded.
struct IFullScreenVideoLoader {
    virtual ~IFullScreenVideoLoader() = default;
    virtual Routine LoadVideoAsset(std::string videoId,
                                   EnumeratorResult<std::optional<VideoLoaderResult>> result) = 0;
};

class VideoLoaderForAssetBundles final : public IFullScreenVideoLoader {
public:
    explicit VideoLoaderForAssetBundles(const VideoLoadingServices& services)
        : services_(services) {}
    Routine LoadVideoAsset(std::string videoId,
                           EnumeratorResult<std::optional<VideoLoaderResult>> result) override;

private:
    const VideoLoadingServices services_;
};
