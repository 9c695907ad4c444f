#include "EpisodeSwitcher.h"

#include "EpisodeProgressTrackers.h"
#include "EpisodesAnalytics.h"
#include "IEpisodeContentPreloader.h"
#include "IEpisodeDownloads.h"
#include "ILastNonSpecialEpisodeInHistoryFinder.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "persistence/settings/IUserSettings.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeDatabase.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/props/PropsLoading.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"

#include <stdexcept>

namespace {
constexpr LogCategory switcherLog{"episodes"};
using Step = EpisodeSwitcherProgressTracker::Step;

// Logs how long a part of a switch has taken.
class SwitchTimer {
public:
    explicit SwitchTimer(const char* name) : name_(name) {}
    int Milliseconds() const { return int((RealTime() - start_) * 1000); }
    void LogTime() const {
        Log::Info(switcherLog, "SwitchEpisode: {0} took {1}ms", name_, Milliseconds());
    }

private:
    const char* name_;
    double start_ = RealTime();
};
}  // namespace

Routine EpisodeAssetLoaderRegistry::LoadAll(const Episode& episode) {
    std::vector<Routine> loads;
    for (IEpisodeAssetLoader* const loader : assetLoaders_)
        loads.push_back(loader->LoadEpisodeAssets(episode));
    return FiberHelper::RunSerial(std::move(loads));
}

// ---------------------------------------------------------------- the start of the game
Routine EpisodeSwitcher::Boot(DownloadTracker downloadLoadingProgress,
                              SwitcherTracker switcherProgressTracker) {
    co_yield services_.episodeDatabaseManager.Download();
    co_yield SwitchEpisode(ChooseBootEpisode(), nullptr, std::move(downloadLoadingProgress),
                           std::move(switcherProgressTracker));
}

// The stored episode, or the one where the story continues. Never a special one.
std::string EpisodeSwitcher::ChooseBootEpisode() const {
    const auto all = services_.progressionModel.GetProgression();
    const Episode* episode = services_.episodeModel.StoredEpisode();
    if (!episode && !all->currentEpisodes.empty()) episode = all->currentEpisodes.front();
    if (!episode && !all->lockedEpisodes.empty()) episode = all->lockedEpisodes.front();
    if (!episode) episode = all->TryGetPreviousCompletedEpisode();
    if (episode && episode->special) {
        if (const auto id = services_.lastNonSpecialEpisodeInHistoryFinder.TryFindEpisodeId())
            return *id;
        const auto normal = services_.progressionModel.GetNormalEpisodesInPlayableOrder();
        episode = normal.empty() ? nullptr : normal.front();
    }
    if (!episode)
        throw std::runtime_error(
            Format("No episode found to boot! Episodes: current: {0}, locked: {1}, completed: {2}",
                   all->currentEpisodes.size(), all->lockedEpisodes.size(),
                   all->completedEpisodes.size()));
    return episode->id;
}

// ---------------------------------------------------------------- a switch
Routine EpisodeSwitcher::SwitchEpisode(std::string newEpisodeId, IEpisodeSwitcherHandler* handler,
                                       DownloadTracker downloadLoadingProgress,
                                       SwitcherTracker switcherProgressTracker) {
    if (!services_.episodeModel.GetEpisodeFromId(newEpisodeId)) {
        Log::Error(switcherLog, "{0} episode could not be found", newEpisodeId);
        co_return;
    }
    if (!downloadLoadingProgress)
        downloadLoadingProgress = std::make_shared<EpisodeDownloadLoadingProgressTracker>();
    if (!switcherProgressTracker)
        switcherProgressTracker = std::make_shared<EpisodeSwitcherProgressTracker>();
    const SwitchTimer all("All");
    LiveProfilerHooks::BeginSample("SwitchEpisode", newEpisodeId);
    co_yield OnExit([] { LiveProfilerHooks::EndSample("SwitchEpisode"); });
    services_.episodeModel.EpisodeSwitchingStarted.Raise();
    if (handler) co_yield handler->PreSwitch(newEpisodeId);

    co_yield EnsureEpisodeReady(newEpisodeId, downloadLoadingProgress);
    switcherProgressTracker->SetStep(Step::DownloadsReady);
    const SwitchTimer storing("Episode");
    StoreCurrentEpisode(newEpisodeId);
    storing.LogTime();

    const SwitchTimer dependencies("EpisodeDependencies");
    co_yield services_.preloaderRegistry.PreloadEpisodeAssets(newEpisodeId);
    switcherProgressTracker->SetStep(Step::PreloadAssets);
    dependencies.LogTime();

    const SwitchTimer end("End");
    co_yield services_.episodeAssetLoaderRegistry.LoadAll(*services_.episodeModel.CurrentEpisode());
    switcherProgressTracker->SetStep(Step::AssetLoaderRegistry);
    services_.episodeModel.CurrentEpisodeChanged.Raise();
    co_yield services_.homeEpisodeFlowController.RunHomeFlow();
    switcherProgressTracker->SetStep(Step::HomeFlow);
    co_yield WaitForProps();

    services_.autoCutsceneRunner.MarkDirty();
    switcherProgressTracker->SetStep(Step::FinalCleanUp);
    co_yield FiberHelper::WaitForFrames(2);
    switcherProgressTracker->SetStep(Step::End);
    if (handler) co_yield handler->PostSwitch();
    services_.analytics.EpisodeSwitchCompleted(newEpisodeId, all.Milliseconds());
    end.LogTime();
}

// If the download fails, the player can try again. So this always succeeds, but may take a while.
Routine EpisodeSwitcher::EnsureEpisodeReady(std::string episodeId,
                                            DownloadTracker downloadProgress) {
    const auto context = std::make_shared<EnsureEpisodeDownloadedFlowContext>();
    context->EpisodeToDownload = std::move(episodeId);
    context->ErrorHandler = &services_.downloadEpisodesErrorHandler;
    context->OnProgress = [progress = downloadProgress.get(), shown = context.get()] {
        progress->OnProgress(*shown);
    };
    const auto flow = services_.downloadEpisodesFlowFactory.CreateFlow(context);
    co_yield flow->Run();
    downloadProgress->progress = 1;
}

// From here on, the game starts in the new episode (unless it's a special one), even if the game is
// killed before the switch is complete. If newer content has removed the episode meanwhile, the old
// one is loaded again.
void EpisodeSwitcher::StoreCurrentEpisode(const std::string& episodeId) {
    if (!services_.episodeModel.GetEpisodeFromId(episodeId)) return;
    const bool isNew = services_.episodeModel.GetCurrentEpisodeId() != episodeId;
    services_.episodeModel.SetCurrentEpisodeId(episodeId);
    if (isNew) services_.userSettings.SaveLocalSettings();
}

Routine EpisodeSwitcher::WaitForProps() {
    const SwitchTimer props("Prop Variations");
    for (; PropsLoading::NumPropsLoading > 0; co_yield NextStep)
        Log::Info(switcherLog, "Waiting for {0} Props to load", PropsLoading::NumPropsLoading);
    props.LogTime();
}
