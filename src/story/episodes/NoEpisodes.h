// Stands in until there are episodes: nothing is to be loaded.
#pragma once
#include "IEpisodeSwitcher.h"
#include "boot/loading/LoadingProgress.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"

struct NoEpisodes : IEpisodeSwitcher, IHomeEpisodeFlowController {
    struct Done : ILoadingProgressTracker {
        explicit Done(float weighting) : weighting(weighting) {}
        bool IsComplete() const override { return true; }
        float Progress() const override { return 1; }
        float Weighting() const override { return weighting; }
        float weighting;
    };

    std::shared_ptr<ILoadingProgressTracker> DownloadTracker() override {
        return std::make_shared<Done>(50);
    }
    std::shared_ptr<ILoadingProgressTracker> SwitcherTracker() override {
        return std::make_shared<Done>(80);
    }
    Routine Boot() override { co_return; }
    Routine RunHomeFlow() override { co_return; }
};
