#include "StoryChoiceController.h"

#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

StoryChoiceController::StoryChoiceController(IEpisodeModel& episodeModel,
                                             ICustomizablesRegistry& registry)
    : episodeModel_(episodeModel),
      registry_(registry),
      currentEpisodeChanged_(
          episodeModel.CurrentEpisodeChanged.Connect([this] { OnCurrentEpisodeChanged(); })) {}

void StoryChoiceController::OnCurrentEpisodeChanged() {
    if (database_) database_->DeRegisterCustomizables(registry_);
    const Episode* const episode = episodeModel_.CurrentEpisode();
    database_ = episode && episode->storyChoices ? &*episode->storyChoices : nullptr;
    if (database_) database_->RegisterCustomizables(registry_);
}
