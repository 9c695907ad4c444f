#include "FullScreenVideoAction.h"
#include "FullScreenVideoClientView.h"
#include "FullScreenVideoClientViewController.h"
#include "VideoCommands.h"
#include "VideoSample.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "cloud/content/IDownloadRequestFactory.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "engine/video/film_player.h"
#include "foundation/console/commands.h"
#include "foundation/flows/flow.h"
#include "persistence/device/IActivityEvents.h"
#include "story/actions/ActionRegistration.h"
#include "story/media/ISoundLevels.h"
#include "ui/views/stack/IViewStack.h"

namespace {
// Pauses films while the player uses another window.
class FilmFocusPause {
public:
    explicit FilmFocusPause(IActivityEvents& activity)
        : focusChanged_(
              activity.FocusChanged.Connect([](bool focused) { filmClock.isPaused = !focused; })) {}
    ~FilmFocusPause() { filmClock.isPaused = false; }

private:
    const Connection focusChanged_;
};

class VideoSampleHandler final : ComponentLifecycleHandler<VideoSample> {
public:
    VideoSampleHandler(IViewVideoPlayerFactory& players, IVideoLoaderFactory& loaders,
                       IDeviceTier& tier)
        : ComponentLifecycleHandler(InitializationTiming::FirstRun),
          players_(players),
          loaders_(loaders),
          tier_(tier) {}

private:
    void InitializeComponent(VideoSample& sample) override {
        sample.Initialize(players_, loaders_, tier_.CurrentTier());
    }

    IViewVideoPlayerFactory& players_;
    IVideoLoaderFactory& loaders_;
    const IDeviceTier& tier_;
};
}  // namespace

void RegisterVideos(Container& c) {
    constexpr auto loading = "VideoLoadingSystem";
    c.Add<VideoLoadingSystem, IDownloadRequestFactory, IExistenceQuerier>(loading);
    c.Provides(loading, &VideoLoadingSystem::videoLocalStorageTool).As<IVideoLocalStorageTool>();
    c.Provides(loading, &VideoLoadingSystem::videoLoaderFactory).As<IVideoLoaderFactory>();

    constexpr auto playing = "ViewVideoPlayingSystem";
    c.Add<ViewVideoPlayingSystem, ISoundLevels>(playing);
    c.Provides(playing, &ViewVideoPlayingSystem::viewVideoPlayerFactory)
        .As<IViewVideoPlayerFactory>();

    constexpr auto client = "FullScreenVideoClientSystemBuilder";
    using Client = FullScreenVideoClientSystem;
    c.Add<Client, IDownloadRequestFactory, IExistenceQuerier, IViewStack, ISoundLevels,
          IVideoLocalStorageTool>(client);
    c.Provides(client, &Client::fullScreenVideoClientViewControllerFactory)
        .As<IFullScreenVideoClientViewControllerFactory>();

    // Built early, together with the other actions of scenes.
    c.AddClass<RegisteredSceneLogic<IActionLogicRegistry, FullScreenVideoActionLogic>,
               IActionLogicRegistry, IFullScreenVideoClientViewControllerFactory>(
        "VideoActionsSystemBuilder");

    c.AddClass<FilmFocusPause, IActivityEvents>("FilmFocusPause");
    c.AddClass<VideoSampleHandler, IViewVideoPlayerFactory, IVideoLoaderFactory, IDeviceTier>(
        "VideoSampleHandler");
    c.AddClass<VideoCommands, Commands, IFullScreenVideoClientViewControllerFactory, IFlowStack,
               IViewStack>("VideoCommands");
}

void RegisterVideoClasses() {
    RegisterComponent<FullScreenVideoClientView>("FullScreenVideoClientView");
    RegisterComponent<VideoSample>("VideoSample");
    RegisterData<Subtitles>(Subtitles::folder);
    // Accepts any text, because the tool that makes the films checks their source files.
    AddTextFiles("Videos/", [](std::string_view) { return std::string(); });
    Kinds<ActionData>::Add<FullScreenVideoActionData>("FullScreenVideo");
}
