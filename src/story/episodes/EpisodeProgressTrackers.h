// The progress of a switch to another episode, for the bar of a loading screen.
#pragma once
#include "boot/loading/LoadingProgress.h"

#include <functional>

struct EnsureEpisodeDownloadedFlowContext;

class EpisodeDownloadLoadingProgressTracker final : public ILoadingProgressTracker {
public:
    explicit EpisodeDownloadLoadingProgressTracker(int weighting = 50) : weighting_(weighting) {}

    float progress = 0;
    std::function<void(EpisodeDownloadLoadingProgressTracker&)> ProgressChanged;

    bool IsComplete() const override { return progress >= 1; }
    float Progress() const override { return progress; }
    float Weighting() const override { return float(weighting_); }
    std::string ProgressText() const override { return progressText_; }
    void OnProgress(const EnsureEpisodeDownloadedFlowContext& downloadProgress);

private:
    int weighting_;
    std::string progressText_;
};

class EpisodeSwitcherProgressTracker final : public ILoadingProgressTracker {
public:
    enum class Step {
        Start,
        DownloadsReady,
        PreloadAssets,
        AssetLoaderRegistry,
        HomeFlow,
        FinalCleanUp,
        End
    };

    float weighting = 80;

    bool IsComplete() const override { return step_ == Step::End; }
    float Progress() const override { return float(step_) / float(Step::End); }
    float Weighting() const override { return weighting; }
    void SetStep(Step step) { step_ = step; }

private:
    Step step_ = Step::Start;
};
