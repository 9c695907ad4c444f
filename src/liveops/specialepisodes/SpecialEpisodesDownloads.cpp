#include "SpecialEpisodesDownloads.h"

#include "SpecialEpisodesFeature.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/content/ISystemContentLoader.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionEvents.h"
#include "story/episodes/IEpisodeDownloads.h"

// ---------------------------------------------------------------- the episode
static Routine RunInBackground(std::function<void()> work) {
    work();
    co_yield NextStep;
}

SpecialEpisodesDownloadStarter::SpecialEpisodesDownloadStarter(
    const SpecialEpisodesDownloadServices& services, const ISpecialEpisodes& specialEpisodes,
    IFeatureActivation& activation)
    : services_(services),
      specialEpisodes_(specialEpisodes),
      activated_(activation.FeatureActivated.Connect([this](const auto&) { Download(); })),
      progressed_(
          services_.mainProgression.ProgressChanged.Connect([this] { DownloadIfLevelReached(); })) {
    services_.backgroundTaskRunner.AddTask("SpecialEpisodesDownloadStarter",
                                           RunInBackground([this] { DownloadIfLevelReached(); }));
}

std::string SpecialEpisodesDownloadStarter::EpisodeId() const {
    const std::string running = specialEpisodes_.SpecialEpisodeId();
    return running.empty() ? services_.config.Get()->specialEpisodeId : running;
}

bool SpecialEpisodesDownloadStarter::IsSpecialEpisodeCached() const {
    const std::string id = EpisodeId();
    return !id.empty() && services_.episodesDownloader.IsEpisodeCached(id);
}

void SpecialEpisodesDownloadStarter::DownloadIfLevelReached() const {
    if (services_.mainProgression.GetProgress() >=
        services_.config.Get()->startDownloadingEpisodeAtLevel)
        Download();
}

void SpecialEpisodesDownloadStarter::Download() const {
    const std::string id = EpisodeId();
    if (services_.config.Get()->featureEnabled && !id.empty() && !IsSpecialEpisodeCached())
        services_.episodesDownloader.DownloadEpisode(id);
}

// ---------------------------------------------------------------- the feature's assets
static std::vector<Connection> ConnectDownloadTriggers(const SpecialEpisodesDownloadServices& s) {
    const auto tryIt = [&s](const auto&...) {
        if (s.mainProgression.GetProgress() >= s.config.Get()->unlocksAtLevel)
            s.clientAssets.StartDownloading();
    };
    std::vector<Connection> moments;
    moments.push_back(s.lifeCycle.BootCompleted.Connect(tryIt));
    moments.push_back(s.lifeCycle.ApplicationWillEnterForeground.Connect(tryIt));
    moments.push_back(s.levelSessionEvents.SessionEnded.Connect(tryIt));
    return moments;
}

SpecialEpisodesAssetsDownloadStarter::SpecialEpisodesAssetsDownloadStarter(
    const SpecialEpisodesDownloadServices& services)
    : connections_(ConnectDownloadTriggers(services)) {}
