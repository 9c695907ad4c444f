#include "SpecialEpisodes.h"

#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

SpecialEpisodes::SpecialEpisodes(const IFeatureManager& featureManager,
                                 const SpecialEpisodesFeatureHandler& handler,
                                 IEpisodeModel& episodeModel,
                                 const SpecialCurrencyConversion& conversion)
    : featureManager_(featureManager),
      handler_(handler),
      episodeModel_(episodeModel),
      conversion_(conversion),
      episodeChanged_(episodeModel.CurrentEpisodeChanged.Connect([this] {
          (IsCurrentEpisodeSpecial() ? CurrentEpisodeChangedToSpecial
                                     : CurrentEpisodeChangedToNonSpecial)
              .Raise();
      })) {}

std::string SpecialEpisodes::SpecialEpisodeId() const {
    const auto metaData = featureManager_.GetFeatureInstanceMetaData(handler_);
    return metaData ? metaData->episodeId : "";
}

bool SpecialEpisodes::IsCurrentEpisodeSpecial() const {
    const Episode* const episode = episodeModel_.CurrentEpisode();
    return episode && episode->special;
}

void SpecialEpisodes::ConvertSpecialCurrencyAndGiveRewards(const RewardsCallback& willGive) {
    conversion_.TryConvertCurrentSpecialCurrencyToPendingRewards();
    conversion_.GivePendingRewards(willGive);
}
