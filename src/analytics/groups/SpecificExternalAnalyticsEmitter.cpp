/*
 * Turns progress and completed episodes into tracked events, using the event ids in the config.
 * Both handlers ask for the config on each signal, and a level or episode without an entry sends
 * no configured event.
 */
#include "SpecificExternalAnalyticsEmitter.h"

#include "analytics/events/IExternalAnalytics.h"
#include "level/next/IMainProgressionModel.h"
#include "story/episodes/model/IEpisodeModel.h"

#include <algorithm>

SpecificExternalAnalyticsEmitter::SpecificExternalAnalyticsEmitter(
    IExternalAnalytics& externalAnalytics, IEpisodeModel& episodeModel,
    IMainProgressionModel& mainProgressionModel,
    const IConfigGetter<SpecificExternalAnalyticsConfig>& config)
    : externalAnalytics_(externalAnalytics),
      mainProgressionModel_(mainProgressionModel),
      configGetter_(config),
      episodeCompleted_(episodeModel.EpisodeCompleted.Connect(
          [this](const std::string& episodeId) { OnEpisodeCompleted(episodeId); })),
      progressChanged_(
          mainProgressionModel.ProgressChanged.Connect([this] { OnProgressChanged(); })) {}

void SpecificExternalAnalyticsEmitter::OnProgressChanged() {
    const auto config = configGetter_.Get();
    // Matches the exact number: an entry for 20 is sent if progress is 20 at the signal, not if it
    // went from 19 to 21.
    const auto found = std::ranges::find(config->Levels, mainProgressionModel_.GetProgress(),
                                         &SpecificLevelEventData::LevelNumber);
    if (found != config->Levels.end()) externalAnalytics_.Track(found->EventId);
}

void SpecificExternalAnalyticsEmitter::OnEpisodeCompleted(const std::string& episodeId) {
    // Independent of the config: "ep1" sends "episode_completed_ep1", and an entry for "ep1" then
    // adds a second event.
    if (!episodeId.empty()) externalAnalytics_.Track("episode_completed_" + episodeId);
    const auto config = configGetter_.Get();
    const auto found =
        std::ranges::find(config->Episodes, episodeId, &SpecificEpisodeEventData::EpisodeId);
    if (found != config->Episodes.end()) externalAnalytics_.Track(found->EventId);
}
