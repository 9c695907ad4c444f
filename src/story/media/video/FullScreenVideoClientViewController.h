// Shows a full-screen film, and silences the music meanwhile. Cleans up however its routine ends.
#pragma once
#include "VideoLoading.h"

class FullScreenVideoClientView;
struct ISoundLevels;
struct IViewStack;
struct Subtitles;

struct IFullScreenVideoClientAssetModel {
    virtual ~IFullScreenVideoClientAssetModel() = default;
    virtual FullScreenVideoClientView& CreateFullScreenVideoView() = 0;
};

struct FullScreenVideoClientAssetModel final : IFullScreenVideoClientAssetModel {
    FullScreenVideoClientView& CreateFullScreenVideoView() override;
};

struct FullScreenVideoServices {
    IFullScreenVideoClientAssetModel& assets;
    IFullScreenVideoLoader& loader;
    IViewStack& viewStack;
    ISoundLevels& soundLevels;
    IVideoLocalStorageTool& localStorageTool;
};

class FullScreenVideoClientViewController {
public:
    explicit FullScreenVideoClientViewController(const FullScreenVideoServices& services)
        : services_(services) {}

    // Both routines end when the view is closed. subtitles may be null. If the film can't be
    // loaded, the view opens and closes again.
    Routine PlayVideo(std::string videoId, const Subtitles* subtitles) const;
    // Plays a film file that ships with the game, by its path below content/.
    Routine PlayVideoFromResources(std::string resourcesPath, const Subtitles* subtitles) const;

private:
    const FullScreenVideoServices services_;
};

struct IFullScreenVideoClientViewControllerFactory {
    virtual ~IFullScreenVideoClientViewControllerFactory() = default;
    virtual FullScreenVideoClientViewController CreateController() = 0;
};

class FullScreenVideoClientViewControllerFactory final
    : public IFullScreenVideoClientViewControllerFactory {
public:
    explicit FullScreenVideoClientViewControllerFactory(const FullScreenVideoServices& services)
        : services_(services) {}
    FullScreenVideoClientViewController CreateController() override {
        return FullScreenVideoClientViewController(services_);
    }

private:
    const FullScreenVideoServices services_;
};

class FullScreenVideoClientSystem {
public:
    FullScreenVideoClientSystem(IDownloadRequestFactory& downloadRequestFactory,
                                IExistenceQuerier& existenceQuerier, IViewStack& viewStack,
                                ISoundLevels& soundLevels, IVideoLocalStorageTool& localStorageTool)
        : loader_({downloadRequestFactory, existenceQuerier, localStorageTool}),
          fullScreenVideoClientViewControllerFactory(
              {assets_, loader_, viewStack, soundLevels, localStorageTool}) {}

private:
    FullScreenVideoClientAssetModel assets_;
    VideoLoaderForAssetBundles loader_;

public:
    FullScreenVideoClientViewControllerFactory fullScreenVideoClientViewControllerFactory;
};
