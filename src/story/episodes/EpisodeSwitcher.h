#pragma once
#include "IEpisodeAssetLoader.h"
#include "IEpisodeSwitcher.h"

#include <vector>

struct IAutoCutsceneRunner;
struct IDownloadEpisodesErrorHandler;
struct IDownloadEpisodesFlowFactory;
struct IEpisodeContentPreloaderRegistry;
struct IEpisodeDatabaseManager;
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IEpisodesAnalytics;
struct IHomeEpisodeFlowController;
struct ILastNonSpecialEpisodeInHistoryFinder;
struct IUserSettings;

class EpisodeAssetLoaderRegistry final : public IEpisodeAssetLoaderRegistry {
public:
    void AddLoader(IEpisodeAssetLoader& assetLoader) override {
        assetLoaders_.push_back(&assetLoader);
    }
    Routine LoadAll(const Episode& episode) override;

private:
    std::vector<IEpisodeAssetLoader*> assetLoaders_;
};

struct EpisodeSwitcherServices {
    IEpisodeDatabaseManager& episodeDatabaseManager;
    IEpisodeModel& episodeModel;
    IDownloadEpisodesFlowFactory& downloadEpisodesFlowFactory;
    IEpisodeContentPreloaderRegistry& preloaderRegistry;
    IEpisodeAssetLoaderRegistry& episodeAssetLoaderRegistry;
    IDownloadEpisodesErrorHandler& downloadEpisodesErrorHandler;
    IHomeEpisodeFlowController& homeEpisodeFlowController;
    IAutoCutsceneRunner& autoCutsceneRunner;
    const IEpisodeProgressionModel& progressionModel;
    IEpisodesAnalytics& analytics;
    const ILastNonSpecialEpisodeInHistoryFinder& lastNonSpecialEpisodeInHistoryFinder;
    IUserSettings& userSettings;
};

class EpisodeSwitcher final : public IEpisodeSwitcher {
public:
    explicit EpisodeSwitcher(const EpisodeSwitcherServices& services) : services_(services) {}
    Routine Boot(DownloadTracker downloadLoadingProgress,
                 SwitcherTracker switcherProgressTracker) override;
    Routine SwitchEpisode(std::string newEpisodeId, IEpisodeSwitcherHandler* handler,
                          DownloadTracker downloadLoadingProgress,
                          SwitcherTracker switcherProgressTracker) override;

private:
    std::string ChooseBootEpisode() const;
    Routine EnsureEpisodeReady(std::string episodeId, DownloadTracker downloadProgress);
    void StoreCurrentEpisode(const std::string& episodeId);
    static Routine WaitForProps();

    const EpisodeSwitcherServices& services_;
};
