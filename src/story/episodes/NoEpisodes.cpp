#include "NoEpisodes.h"

#include "EpisodeProgressTrackers.h"
#include "foundation/flows/flow.h"
#include "persistence/settings/IUserSettings.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeDatabase.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"

#include <stdexcept>

namespace {
struct EmptyFlow : IFlow {
    Routine Run() override { co_return; }
};

struct EmptyHomeFlowFactory : EpisodeFlowFactory<EpisodeFlowData>, IHomeEpisodeFlowFactory {
    std::string Id() const override { return "Home"; }
    std::shared_ptr<IFlow> CreateFrom(const EpisodeFlowData*) override {
        return std::make_shared<EmptyFlow>();
    }
};
}  // namespace

Routine NoEpisodes::Boot(DownloadTracker download, SwitcherTracker switcher) {
    co_yield episodeDatabaseManager_.Download();
    episodeModel_.EpisodeSwitchingStarted.Raise();
    const std::string stored = episodeModel_.GetCurrentEpisodeId();
    episodeModel_.SetCurrentEpisodeId(ChooseEpisode());
    if (episodeModel_.GetCurrentEpisodeId() != stored) userSettings_.SaveLocalSettings();
    episodeModel_.CurrentEpisodeChanged.Raise();
    autoCutsceneRunner_.MarkDirty();
    download->progress = 1;
    switcher->SetStep(EpisodeSwitcherProgressTracker::Step::End);
}

// The stored one, or where the story goes on. Special ones are only entered on purpose.
std::string NoEpisodes::ChooseEpisode() const {
    const auto all = progressionModel_.GetProgression();
    const Episode* episode = episodeModel_.CurrentEpisode();
    if (!episode && !all->currentEpisodes.empty()) episode = all->currentEpisodes.front();
    if (!episode && !all->lockedEpisodes.empty()) episode = all->lockedEpisodes.front();
    if (!episode) episode = all->TryGetPreviousCompletedEpisode();
    if (episode && episode->special) {
        const auto normal = progressionModel_.GetNormalEpisodesInPlayableOrder();
        episode = normal.empty() ? nullptr : normal.front();
    }
    if (!episode) throw std::runtime_error("The content has no episode to begin with");
    return episode->id;
}

NoHomeFlow::NoHomeFlow(IEpisodeFlowFactoryRegistry& registry) {
    registry.Register(std::make_shared<EmptyHomeFlowFactory>());
}
