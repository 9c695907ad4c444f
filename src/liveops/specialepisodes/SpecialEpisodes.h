#pragma once
#include "ISpecialEpisodes.h"
#include "SpecialCurrencyConversion.h"

struct IEpisodeModel;

class SpecialEpisodes : public ISpecialEpisodes {
public:
    SpecialEpisodes(const IFeatureManager& featureManager,
                    const SpecialEpisodesFeatureHandler& handler, IEpisodeModel& episodeModel,
                    const SpecialCurrencyConversion& conversion);

    bool IsFeatureAvailable() const override { return featureManager_.HasActiveFeature(handler_); }
    std::string SpecialEpisodeId() const override;
    bool IsCurrentEpisodeSpecial() const override;
    void ConvertSpecialCurrencyAndGiveRewards(const RewardsCallback& willGive) override;

private:
    const IFeatureManager& featureManager_;
    const SpecialEpisodesFeatureHandler& handler_;
    const IEpisodeModel& episodeModel_;
    const SpecialCurrencyConversion& conversion_;
    const Connection episodeChanged_;
};
