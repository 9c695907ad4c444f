// Waits until an episode is downloaded, and reports the progress.
#pragma once
#include "IEpisodeDownloads.h"

struct EpisodeDownloadingStrings {
    // The first text is for an episode's card, the second one for a waiting screen.
    static std::string GetEpisodeProgressText(float episodeSizeMB, float downloadedMB);
    static std::string GetEpisodeBlockingFlowProgressText(float episodeSizeMB, float downloadedMB);
};

class EnsureEpisodeDownloadedFlow final : public IEnsureEpisodeDownloadedFlow {
public:
    EnsureEpisodeDownloadedFlow(IEpisodesDownloader& episodesDownloader,
                                std::shared_ptr<EnsureEpisodeDownloadedFlowContext> context)
        : episodesDownloader_(episodesDownloader), context_(std::move(context)) {}
    Routine Run() override;

private:
    void ShowProgress() const;
    void RaiseProgress() const;

    IEpisodesDownloader& episodesDownloader_;
    const std::shared_ptr<EnsureEpisodeDownloadedFlowContext> context_;
};

class EnsureEpisodeDownloadedFlowFactory final : public IDownloadEpisodesFlowFactory {
public:
    explicit EnsureEpisodeDownloadedFlowFactory(IEpisodesDownloader& episodesDownloader)
        : episodesDownloader_(episodesDownloader) {}
    std::shared_ptr<IEnsureEpisodeDownloadedFlow> CreateFlow(
        std::shared_ptr<EnsureEpisodeDownloadedFlowContext> context) override {
        return std::make_shared<EnsureEpisodeDownloadedFlow>(episodesDownloader_,
                                                             std::move(context));
    }

private:
    IEpisodesDownloader& episodesDownloader_;
};
