// Downloads what a special episode needs before it begins: its content and the feature's assets.
#pragma once
#include "ISpecialEpisodes.h"

#include <vector>

struct IApplicationLifeCycleEvents;
struct IBackgroundTaskRunner;
struct IEpisodesDownloader;
struct IFeatureActivation;
struct ILevelSessionEvents;
struct IMainProgressionModel;
struct SpecialEpisodesConfig;
template <class T> struct IConfigGetter;

struct SpecialEpisodesDownloadServices {
    const IConfigGetter<SpecialEpisodesConfig>& config;
    IMainProgressionModel& mainProgression;
    IEpisodesDownloader& episodesDownloader;
    IBackgroundTaskRunner& backgroundTaskRunner;
    IApplicationLifeCycleEvents& lifeCycle;
    ILevelSessionEvents& levelSessionEvents;
    ISpecialEpisodesClientAssets& clientAssets;
};

class SpecialEpisodesDownloadStarter : public ISpecialEpisodesDownloadStarter {
public:
    SpecialEpisodesDownloadStarter(const SpecialEpisodesDownloadServices& services,
                                   const ISpecialEpisodes& specialEpisodes,
                                   IFeatureActivation& activation);
    std::string EpisodeId() const override;
    bool IsSpecialEpisodeCached() const override;

private:
    void DownloadIfLevelReached() const;
    void Download() const;

    const SpecialEpisodesDownloadServices& services_;
    const ISpecialEpisodes& specialEpisodes_;
    const Connection activated_, progressed_;
};

class SpecialEpisodesAssetsDownloadStarter {
public:
    explicit SpecialEpisodesAssetsDownloadStarter(const SpecialEpisodesDownloadServices& services);

private:
    const std::vector<Connection> connections_;
};
